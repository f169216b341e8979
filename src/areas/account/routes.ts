import { area, page, screens } from '../../core/table'

const mine = screens(() => import('./screens'))

export default [
  page('/default', () => import('./default.vue'), { name: null }),
  page('/login', () => import('./login.vue'), { auth: false }),
  page('/register', () => import('./register.vue'), { auth: false }),
  page('/registerCompleted/:phone', () => import('./registerCompleted.vue'), { auth: false }),
  page('/passwordForget', () => import('./passwordForget.vue'), { auth: false, name: null }),
  page('/passwordModify/:phone', () => import('./passwordModify.vue'), { auth: false }),

  area('/menu/mine', [
    mine('setting'),
    mine('codeconfirm', { name: null }),
    mine('modifypassword', { name: null }),
    mine('modifyname', { name: null }),
    mine('feedback', { name: null }),
    mine('clause', { name: null }),
  ]),
]
