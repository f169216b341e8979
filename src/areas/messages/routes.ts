import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

const lists = [
  'noticewb', 'noticeZnwb', 'noticeinspection', 'noticemanager', 'noticelinkage', 'noticenine', 'noticefault', 'noticedefect', 'noticeguardplan',
  'noticefire', 'noticeapplyteam', 'noticesystem', 'noticebuilding', 'noticeproprietor', 'noticeextinguisher', 'noticemonthly',
  'noticeelectricalsafety', 'noticecombustiblegas', 'noticewatersystem', 'noticeweiyi', 'noticeqitigangping', 'noticevideo',
] as const

export default [
  area('/menu/notice', [
    page('noticegroup'),
    { ...page('noticegroupClass'), beforeEnter: ({ query }) => !!query.type || { name: 'noticegroup', replace: true } },
    page('msgSettings'),
    ...lists.map(name => page(`${name}/:typeId`, { screen: 'MessageList' })),
  ]),
]
