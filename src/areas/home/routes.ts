import { area, page, screens } from '../../core/table'

const more = screens(() => import('./screens'))

export default [
  area('/menu/home', [
    page('homeMain', () => import('./homeMain.vue')),
    more('homemoudle'),
    more('bannardetail/:code'),
  ]),

  area('/menu/discover', [
    more('discoverhome', { handed: true }),
  ]),

  area('/menu/examination', [
    more('examinationMain'),
  ]),

  area('/knowledgebase', [
    more('knowledgebasebox'),
  ]),
]
