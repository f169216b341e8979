import { area, page, unbuilt, unit } from '../shell/table'

const home = unit(() => import('./home'))

export default [
  area('/menu/home', [
    page('homeMain', home('homeMain')),
    unbuilt('homemoudle', '全部应用'),
    unbuilt('bannardetail/:code', '详情'),
  ]),

  area('/menu/discover', [
    unbuilt('discoverhome', '消防资讯'),
  ]),

  area('/menu/examination', [
    unbuilt('examinationMain', '智能体检'),
  ]),

  area('/knowledgebase', [
    unbuilt('knowledgebasebox', '知识库'),
  ]),
]
