import { area, page, unbuilt, unit } from '../shell/table'

const frame = unit(() => import('./frame'))

export default [
  page('/default', frame('start'), { name: null }),
  page('/login', frame('login'), { auth: false }),
  unbuilt('/register', '注册', { auth: false }),
  unbuilt('/registerCompleted/:phone', '完成注册', { auth: false }),
  unbuilt('/passwordForget', '忘记密码', { auth: false, name: null }),
  unbuilt('/passwordModify/:phone', '设置密码', { auth: false }),

  area('/menu/mine', [
    unbuilt('setting', '设置'),
    unbuilt('codeconfirm', '修改密码', { name: null }),
    unbuilt('modifypassword', '修改密码', { name: null }),
    unbuilt('modifyname', '修改姓名', { name: null }),
    unbuilt('feedback', '意见反馈', { name: null }),
    unbuilt('clause', '用户协议及隐私条款', { name: null }),
  ]),
]
