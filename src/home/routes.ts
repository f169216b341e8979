import { area, unbuilt } from '../shell/table'

export default [
  area('/menu/home', [
    unbuilt('homeMain', '首页'),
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
