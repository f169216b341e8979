import { area, page, unit } from '../shell/table'

const home = unit(() => import('./home'))
const frames = unit(() => import('./frames'))

export default [
  area('/menu/home', [
    page('homeMain', home('homeMain')),
    page('homemoudle', home('homemoudle')),
    page('bannardetail/:code', home('bannardetail')),
  ]),

  area('/menu/discover', [
    page('discoverhome', frames('discoverhome')),
  ]),

  area('/menu/examination', [
    page('examinationMain', frames('examinationMain')),
  ]),

  area('/knowledgebase', [
    page('knowledgebasebox', frames('knowledgebasebox')),
  ]),
]
