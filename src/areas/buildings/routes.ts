import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/menu/buildings', [
    page('buildingMain'),
    page('handoverBuilding/:bid'),
    page('handoverBuildingDone'),
    page('buildingAssign/:bid'),
    page('addTeam/:bid'),
    page('addTeamCompleted/:bid'),
    page('addPeople/:bid'),
    page('permitsSetting/:bid/:orgCode'),
    page('morebuildinginfo/:bid'),
    page('certificationbuilding/:bid'),
    page('buildingcert/:bid', { name: 'buildingCert' }),
    page('buildingcertdone'),
    page('addbuilding'),
    { path: 'pointManagement/:bid', name: 'pointManagement', redirect: ({ params }) => ({ name: 'guardPointManager', query: { bid: params.bid } }) },
    page('pointList/:bid'),
    page('pointDetails/:bid'),
    page('guardianPlan/:bid/:score?/:buildingName?'),
    page('fireSafeguard/:bid/:score?'),
    page('platformSafeguard/:bid/:score?'),
    page('guardNotice'),
    page('guardPointManager'),
  ]),
]
