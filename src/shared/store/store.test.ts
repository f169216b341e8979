import { beforeEach, describe, expect, test } from 'vitest'
import { watch } from 'vue'
import { clearInit } from '../../core/session'
import { buildings, keptBuildings, setBuildings } from './buildings'
import { defect, deleteDefectResultArray, setDefect } from './defect'
import { deleteResultArray, fault, initFault, keptFault, modifyResultArray, setFault } from './fault'
import { delfire, fire, setFire, setflag, setindex } from './fire'
import { home, refresCount, setHome } from './home'
import { clearInspectionAdd, inspection, setInspection } from './inspection'
import { clearMaintain, maintain, setMaintain } from './maintain'
import { checkResult, deleteUser, setPerFlag, team, uploadPerlist, uploadTeamManagelist } from './team'
import { setUser, user } from './user'

const photo = { path: '/1.jpeg' }

beforeEach(clearInit)

describe('rows leave by their ids, numbers or texts', () => {
  test('an alarm: only the one of that building', () => {
    setFire([{ bid: 1, id: 7 }, { bid: 2, id: 7 }, { bid: 2, id: 8 }])
    delfire({ bid: '2', id: '7' })
    expect(fire.resultArray).toEqual([{ bid: 1, id: 7 }, { bid: 2, id: 8 }])
    delfire({ bid: 2, id: 7 })
    expect(fire.resultArray).toHaveLength(2)
  })

  test('a member, a fault and a hidden danger', () => {
    uploadPerlist([{ userid: 1 }, { userid: 88 }])
    deleteUser('88')
    expect(team.pernamelist).toEqual([{ userid: 1 }])

    const faults = [{ bid: 1, faultId: '5' }, { bid: 1, faultId: '1' }]
    setFault({ name: 'resultAllArray2', pa: faults })
    deleteResultArray({ name: 'resultAllArray2', faultId: 1 })
    expect(fault.resultAllArray2).toEqual([{ bid: 1, faultId: '5' }])

    setDefect({ name: 'resultAllArray1', pa: [{ bid: 1, riskid: 5 }, { bid: 1, riskid: 6 }] })
    deleteDefectResultArray({ name: 'resultAllArray1', riskid: '5' })
    expect(defect.resultAllArray1).toEqual([{ bid: 1, riskid: 6 }])
  })

  test('a list that follows the slot hears of it', () => {
    setFire([{ bid: 1, id: 7 }])
    let rows = fire.resultArray
    const stop = watch(() => fire.resultArray, list => rows = list, { flush: 'sync' })
    delfire({ bid: 1, id: 7 })
    stop()
    expect(rows).toEqual([])
  })
})

test('a decision reaches the row it is about', () => {
  uploadTeamManagelist([{ applyid: 3, result: 0 }, { applyid: 4, result: 0 }])
  checkResult({ applyid: '4', result: 2 })
  expect(team.teammanagelist.map(({ result }) => result)).toEqual([0, 2])

  setFault({ name: 'resultAllArray2', pa: [{ bid: 1, faultId: 5 }, { bid: 1, faultId: 6 }] })
  modifyResultArray({ name: 'resultAllArray2', faultId: '6', assignToMyself: false, assigner: '王强' })
  expect(fault.resultAllArray2).toEqual([{ bid: 1, faultId: 5 }, { bid: 1, faultId: 6, assignToMyself: false, assigner: '王强' }])
})

test('logout empties the store, but for the slots that outlive it', () => {
  setUser({ name: 'currentOrg', pa: 7 })
  setHome({ name: 'module', pa: [{ appId: 1, appName: '火警', appCode: 'APP_FIRE' }] })
  setHome({ name: 'appList_refresh', pa: true })
  const count = home.refres_count
  refresCount()
  setFire([{ bid: 1, id: 7 }])
  setindex({ index: 0, bid: 1 })
  setflag(true)
  uploadPerlist([{ userid: 1 }])
  setPerFlag({ pa: '1' })
  setFault({ name: 'faultRepairDetailPhoto', pa: [photo] })
  setFault({ name: 'targetOrgId', pa: 12 })
  fault.resultAllArray1.push({ bid: 1, faultId: 5 })
  clearInit()

  expect(user.currentOrg).toBe(-1)
  expect(home).toEqual({ module: [], appList_refresh: true, refres_count: count + 1 })
  expect(fire).toEqual({ resultArray: [], fireinfo: {}, flag: false })
  expect(team).toEqual({ selectId: -1, pernamelist: [], teammanagelist: [], setPerFlag: { pa: '1' } })
  expect(fault).toMatchObject({ faultRepairDetailPhoto: [], resultAllArray1: [], targetOrgId: 12 })
})

test('a cleared form leaves the lists and their flags alone', () => {
  setInspection({ name: 'inspectionPhoto_temp', pa: [photo] })
  setInspection({ name: 'memCodeselected', pa: [1] })
  setInspection({ name: 'daily_refresh', pa: '1' })
  clearInspectionAdd()
  expect(inspection).toMatchObject({ inspectionPhoto_temp: [], memCodeselected: [], daily_refresh: '1' })

  setMaintain({ name: 'maintainEndPhoto', pa: [photo] })
  setMaintain({ name: 'pointlist', pa: [{ devnum: '1-1' }] })
  clearMaintain()
  expect(maintain).toMatchObject({ maintainEndPhoto: [], pointlist: [{ devnum: '1-1' }] })
})

test('what is kept for one record is not given out for another', () => {
  setBuildings({ name: 'userincurrentbuilding', pa: { userIsMain: '1' }, of: 7 })
  expect(keptBuildings('userincurrentbuilding', '7')).toEqual({ userIsMain: '1' })
  expect(keptBuildings('userincurrentbuilding', 8)).toBeUndefined()
  setBuildings({ name: 'userincurrentbuilding', pa: {} })
  expect(keptBuildings('userincurrentbuilding', 7)).toBeUndefined()

  setFault({ name: 'faultRepairDetailPhoto', pa: [photo], of: 7 })
  initFault()
  expect(keptFault('faultRepairDetailPhoto', 7)).toBeUndefined()
})

test('the current team is stored with its slot', () => {
  setUser({ name: 'currentOrg', pa: 7 })
  expect([user.currentOrg, localStorage.getItem('currentOrg')]).toEqual([7, '7'])
})

// Never called: the type check reads it.
export function wrongSlots() {
  // @ts-expect-error no such slot
  setBuildings({ name: 'building_refreshed', pa: '1' })
  // @ts-expect-error a flag is a text
  setBuildings({ name: 'building_refresh', pa: 1 })
  // @ts-expect-error another module's rows
  setFault({ name: 'resultAllArray1', pa: [{ bid: 1, riskid: 5 }] })
  // @ts-expect-error no such slot
  return buildings.resultArray
}
