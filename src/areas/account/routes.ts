import { area, page, unit } from '../../core/table'

const frame = unit(() => import('./frame'))
const mine = unit(() => import('./mine'))

export default [
  page('/default', () => import('./default.vue').then(start => start.default), { name: null }),
  page('/login', frame('login'), { auth: false }),
  page('/register', frame('register'), { auth: false }),
  page('/registerCompleted/:phone', frame('registerCompleted'), { auth: false }),
  page('/passwordForget', frame('passwordForget'), { auth: false, name: null }),
  page('/passwordModify/:phone', frame('passwordModify'), { auth: false }),

  area('/menu/mine', [
    page('setting', mine('setting')),
    page('codeconfirm', mine('codeconfirm'), { name: null }),
    page('modifypassword', mine('modifypassword'), { name: null }),
    page('modifyname', mine('modifyname'), { name: null }),
    page('feedback', mine('feedback'), { name: null }),
    page('clause', mine('clause'), { name: null }),
  ]),
]
