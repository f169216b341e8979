import { area, page, unit } from '../../core/table'

const guide = unit(() => import('./guide'))
const team = unit(() => import('./team'))
const mine = unit(() => import('./mine'))

export default [
  area('/guideRoot', [
    page('guide', guide('guide')),
    page('creatTeam', guide('creatTeam'), { name: null }),
    page('creatTeamCompleted/:orgCode', guide('creatTeamCompleted')),
    page('joinTeam', guide('joinTeam'), { name: null }),
    page('joinTeamCompleted/:orgCode', guide('joinTeamCompleted')),
    page('joinTeamResult/:orgCode', guide('joinTeamResult')),
  ]),

  area('/menu/home', [
    page('changeteam', team('changeteam')),
  ]),

  area('/menu/team', [
    page('perlist', team('perlist')),
  ]),

  area('/menu/mine', [
    page('myproject', mine('myproject')),
    page('editbuilding/:userid', mine('editbuilding')),
    page('addperbuilding/:userid', mine('addperbuilding')),
    page('perinfo/:userid', mine('perinfo')),
    page('handoverlist', mine('handoverlist'), { name: null }),
    page('teammanagelist', mine('teammanagelist'), { name: null }),
    page('teammanageinfo/:applyid', mine('teammanageinfo')),
    page('teamper', mine('teamper')),
  ]),
]
