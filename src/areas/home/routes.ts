import { area, page, unit } from '../../core/table'

const home = unit(() => import('./home'))
const more = unit(() => import('./more'))

export default [
  area('/menu/home', [
    page('homeMain', home('homeMain')),
    page('homemoudle', more('homemoudle')),
    page('bannardetail/:code', more('bannardetail')),
  ]),

  area('/menu/discover', [
    page('discoverhome', more('discoverhome')),
  ]),

  area('/menu/examination', [
    page('examinationMain', more('examinationMain')),
  ]),

  area('/knowledgebase', [
    page('knowledgebasebox', more('knowledgebasebox')),
  ]),
]
