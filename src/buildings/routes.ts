import { area, page, unbuilt, unit } from '../shell/table'

const building = unit(() => import('./building'))

export default [
  area('/menu/buildings', [
    page('buildingMain', building('buildingMain')),
    page('handoverBuilding/:bid', building('handoverBuilding')),
    page('handoverBuildingDone', building('handoverBuildingDone')),
    unbuilt('buildingAssign/:bid', '相关团队管理'),
    unbuilt('addTeam/:bid', '新增授权团队'),
    unbuilt('addTeamCompleted/:bid', '新增授权团队'),
    unbuilt('addPeople/:bid', '添加协作成员'),
    unbuilt('permitsSetting/:bid/:orgCode', '应用权限设置'),
    page('morebuildinginfo/:bid', building('morebuildinginfo')),
    page('certificationbuilding/:bid', building('certificationbuilding')),
    page('buildingcert/:bid', building('buildingcert'), { name: 'buildingCert' }),
    page('buildingcertdone', building('buildingcertdone')),
    page('addbuilding', building('addbuilding')),
    unbuilt('pointManagement/:bid', '点位管理'),
    unbuilt('pointList/:bid', '点位管理'),
    unbuilt('pointDetails/:bid', '点位详情'),
    page('guardianPlan/:bid/:score?/:buildingName?', building('guardianPlan')),
    page('fireSafeguard/:bid/:score?', building('fireSafeguard')),
    page('platformSafeguard/:bid/:score?', building('platformSafeguard')),
    page('guardNotice', building('guardNotice')),
    unbuilt('guardPointManager', '点位管理'),
  ]),
]
