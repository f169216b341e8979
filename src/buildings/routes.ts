import { area, unbuilt } from '../shell/table'

export default [
  area('/menu/buildings', [
    unbuilt('buildingMain', '建筑'),
    unbuilt('handoverBuilding/:bid', '移交管理权限'),
    unbuilt('handoverBuildingDone', '提交成功'),
    unbuilt('buildingAssign/:bid', '相关团队管理'),
    unbuilt('addTeam/:bid', '新增授权团队'),
    unbuilt('addTeamCompleted/:bid', '新增授权团队'),
    unbuilt('addPeople/:bid', '添加协作成员'),
    unbuilt('permitsSetting/:bid/:orgCode', '应用权限设置'),
    unbuilt('morebuildinginfo/:bid', '建筑详情'),
    unbuilt('certificationbuilding/:bid', '建筑'),
    unbuilt('buildingcert/:bid', '建筑物认证申请', { name: 'buildingCert' }),
    unbuilt('buildingcertdone', '提交成功'),
    unbuilt('addbuilding', '新增建筑'),
    unbuilt('pointManagement/:bid', '点位管理'),
    unbuilt('pointList/:bid', '点位管理'),
    unbuilt('pointDetails/:bid', '点位详情'),
    unbuilt('guardianPlan/:bid/:score?/:buildingName?', '守护计划'),
    unbuilt('fireSafeguard/:bid/:score?', '火灾意外保障'),
    unbuilt('platformSafeguard/:bid/:score?', '平台功能保障'),
    unbuilt('guardNotice', '须知条款'),
    unbuilt('guardPointManager', '点位管理'),
  ]),
]
