import { area, page, unit } from '../../core/table'

const notice = unit(() => import('./notice'))
const lists = [
  'noticewb', 'noticeZnwb', 'noticeinspection', 'noticemanager', 'noticelinkage', 'noticenine', 'noticefault', 'noticedefect', 'noticeguardplan',
  'noticefire', 'noticeapplyteam', 'noticesystem', 'noticebuilding', 'noticeproprietor', 'noticeextinguisher', 'noticemonthly',
  'noticeelectricalsafety', 'noticecombustiblegas', 'noticewatersystem', 'noticeweiyi', 'noticeqitigangping', 'noticevideo',
]

export default [
  area('/menu/notice', [
    page('noticegroup', notice('noticegroup')),
    { ...page('noticegroupClass', notice('noticegroupClass')), beforeEnter: ({ query }) => !!query.type || { name: 'noticegroup', replace: true } },
    page('msgSettings', notice('msgSettings')),
    ...lists.map(name => page(`${name}/:typeId`, notice('MessageList'))),
  ]),
]
