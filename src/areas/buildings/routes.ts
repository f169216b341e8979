import { area, page, unit } from '../../core/table'

const building = unit(() => import('./building'))
const buildings = unit(() => import('./buildings'))

export default [
  area('/menu/buildings', [
    page('buildingMain', building('buildingMain')),
    page('handoverBuilding/:bid', building('handoverBuilding')),
    page('handoverBuildingDone', building('handoverBuildingDone')),
    page('buildingAssign/:bid', building('buildingAssign')),
    page('addTeam/:bid', building('addTeam')),
    page('addTeamCompleted/:bid', building('addTeamCompleted')),
    page('addPeople/:bid', building('addPeople')),
    page('permitsSetting/:bid/:orgCode', building('permitsSetting')),
    page('morebuildinginfo/:bid', building('morebuildinginfo')),
    page('certificationbuilding/:bid', building('certificationbuilding')),
    page('buildingcert/:bid', building('buildingcert'), { name: 'buildingCert' }),
    page('buildingcertdone', building('buildingcertdone')),
    page('addbuilding', building('addbuilding')),
    { path: 'pointManagement/:bid', name: 'pointManagement', redirect: ({ params }) => ({ name: 'guardPointManager', query: { bid: params.bid } }) },
    page('pointList/:bid', building('pointList')),
    page('pointDetails/:bid', building('pointDetails')),
    page('guardianPlan/:bid/:score?/:buildingName?', building('guardianPlan')),
    page('fireSafeguard/:bid/:score?', building('fireSafeguard')),
    page('platformSafeguard/:bid/:score?', building('platformSafeguard')),
    page('guardNotice', building('guardNotice')),
    page('guardPointManager', buildings('guardPointManager')),
  ]),
]
