import { area, unbuilt } from '../shell/table'

export default [
  area('/guideRoot', [
    unbuilt('guide', '创建或加入团队'),
    unbuilt('creatTeam', '创建团队', { name: null }),
    unbuilt('creatTeamCompleted/:orgCode', '创建团队'),
    unbuilt('joinTeam', '加入团队', { name: null }),
    unbuilt('joinTeamCompleted/:orgCode', '加入团队'),
    unbuilt('joinTeamResult/:orgCode', '加入团队'),
  ]),

  area('/menu/home', [
    unbuilt('changeteam', '切换团队'),
  ]),

  area('/menu/team', [
    unbuilt('perlist', '团队人员'),
  ]),

  area('/menu/mine', [
    unbuilt('myproject', '我的'),
    unbuilt('editbuilding/:userid', '相关建筑'),
    unbuilt('addperbuilding/:userid', '相关建筑'),
    unbuilt('perinfo/:userid', '人员详情'),
    unbuilt('handoverlist', '移交管理权限', { name: null }),
    unbuilt('teammanagelist', '团队申请管理', { name: null }),
    unbuilt('teammanageinfo/:applyid', '申请详情'),
    unbuilt('teamper', '团队人员'),
  ]),
]
