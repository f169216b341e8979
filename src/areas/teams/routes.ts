/*
 * Declares the routes for getting into a team, changing it, listing its members and managing it.
 * The screens share one module but are spread over four areas, so a path's prefix tells its area
 * and not its source.
 */
import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/guideRoot', [
    page('guide'),
    page('creatTeam', { name: null }),
    page('creatTeamCompleted/:orgCode'),
    page('joinTeam', { name: null }),
    page('joinTeamCompleted/:orgCode'),
    page('joinTeamResult/:orgCode'),
  ]),

  area('/menu/home', [
    page('changeteam'),
  ]),

  area('/menu/team', [
    page('perlist'),
  ]),

  area('/menu/mine', [
    page('myproject'),
    page('editbuilding/:userid'),
    page('addperbuilding/:userid'),
    page('perinfo/:userid'),
    page('handoverlist', { name: null }),
    page('teammanagelist', { name: null }),
    page('teammanageinfo/:applyid'),
    page('teamper'),
  ]),
]
