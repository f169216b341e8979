import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, ask, breath, cameraPhone, dragMap, go, heading, here, pullUp, refuse, row, rows, says, tap, url, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

it('small units are listed to their end, found, shown and deleted', async () => {
  const page = await userPhone()
  await go(page, '/ninesmallunit/ninesmallBuilding')
  await expect.poll(() => rows(page).count()).toBe(20)
  await pullUp(page)
  await expect.poll(() => rows(page).count()).toBe(25)
  const search = here(page).getByPlaceholder('搜索')
  await search.fill('好味')
  await search.press('Enter')
  await expect.poll(() => rows(page).count()).toBe(1)
  await rows(page).click()
  await heading(page, '单位详情')
  await expect.poll(() => here(page).innerText()).toMatch(/类型\s+小餐馆[\s\S]+消防安全管理人/)

  const sent = watchRequests(page, '/deleteUnit')
  await refuse(page, '/deleteUnit', '服务繁忙', 1)
  for (const outcome of ['单位详情', '九小单位']) {
    await tap(page, '删除')
    await tap(page, '确认')
    await heading(page, outcome)
    await page.waitForTimeout(500)
  }
  expect(sent).toHaveLength(2)
  await expect.poll(() => here(page).innerText()).toContain('暂无数据')
  await search.fill('')
  await expect.poll(() => rows(page).count()).toBe(20)
  expect(await row(page, '好味小吃').count()).toBe(0)
})

const field = (page: Page, placeholder: string) => here(page).getByPlaceholder(placeholder)
const cell = (page: Page, name: string) => here(page).locator('.van-cell', { hasText: name }).first()
async function pickOne(page: Page, text: string) {
  await page.locator('.van-picker-column__item', { hasText: text }).first().click()
  await breath(page)
  await tap(page, '确认')
  await page.locator('.van-picker').waitFor({ state: 'detached' })
  await breath(page)
}
async function fillPlace(page: Page, address: string) {
  await cell(page, '所在地区').click()
  await pickOne(page, '上海市')
  await cell(page, '所在街道').click()
  await pickOne(page, '创新街道')
  await field(page, '请输入详细地址').fill(address)
}
const save = async (page: Page) => {
  await breath(page)
  await tap(page, '保存')
}
const unit = async (page: Page, name: string) => {
  const [{ unitId }] = await ask(page, `/platform/point/nineSmallUnit/getNineSmallUnitList?search=${name}`)
  return ask(page, `/platform/point/nineSmallUnit/getNineSmallUnitDetail?unitId=${unitId}`)
}

it('a unit is added with its photo and the place of its address; an edit changes one text and nothing else', async () => {
  const page = await cameraPhone()
  await go(page, '/ninesmallunit/ninesmallBuilding')
  await tap(page, '新增')
  await save(page)
  await says(page, '请填写单位名称')
  await field(page, '请输入单位名称').fill('转角书屋')
  await fillPlace(page, '无人知晓路1号')
  await cell(page, '单位类型').click()
  await pickOne(page, '小商店')
  await field(page, '请输入法人联系电话').fill('12000000000')
  await save(page)
  await says(page, '请输入正确的法人联系电话')
  await field(page, '请输入法人联系电话').fill('')
  await page.route('**/map/place*', route => route.fulfill({ json: { places: [] } }), { times: 2 })
  const sent = watchRequests(page, '/saveOrUpdateUnit')
  await save(page)
  await says(page, '未找到该地址，请在地图上选取位置')
  expect(sent).toHaveLength(0)
  await field(page, '请输入详细地址').fill('创新大道80号')
  await tap(page, '添加照片')
  await tap(page, '拍照')
  await save(page)
  await heading(page, '九小单位')
  await row(page, '转角书屋').waitFor()
  const added = await unit(page, '转角书屋')
  expect(added).toMatchObject({ type: '1', hasFacilities: 0, wholeAddress: '上海市市辖区黄浦区创新街道创新大道80号', lng: 121.49972, unitPhotoUrl: expect.stringContaining('/demo/pictures/') })

  const before = await unit(page, '长乐面馆')
  await row(page, '长乐面馆').click()
  await here(page).getByText('小餐馆').waitFor()
  await refuse(page, '/getNineSmallUnitDetail', '服务繁忙', 1)
  await page.route('**/output_address_town_array.do*', route => route.abort(), { times: 2 })
  await tap(page, '编辑')
  await here(page).getByText('重新加载').waitFor()
  await save(page) // there is nothing to send yet: it loads the record
  await field(page, '请输入法人姓名').fill('新法人')
  await save(page)
  await says(page, '服务连接出错，请稍后再试！')
  await save(page)
  await heading(page, '单位详情')
  await expect.poll(() => here(page).innerText()).toContain('新法人')
  expect(await unit(page, '长乐面馆')).toEqual({ ...before, corporation: '新法人' })
})

it('who saves a unit last takes nothing back that somebody else has saved since', async () => {
  const page = await userPhone()
  await go(page, '/ninesmallunit/ninesmallBuilding')
  const { type, ...before } = await unit(page, '老街杂货店')
  await page.evaluate((id) => { location.hash = `/ninesmallunit/ninesmallAdd?unitId=${id}` }, before.unitId)
  await field(page, '请输入法人姓名').fill('新法人')
  const theirs = { ...before, safeManager: '新管理人', hasFacilities: 1, unitPhotoUrl: '', address: '创新大道80号', lng: 121.49, lat: 31.24 }
  await ask(page, '/platform/point/nineSmallUnit/saveOrUpdateUnit', { ...theirs, unitType: type })
  await save(page)
  await arrive(page, 'ninesmallBuilding')
  const wholeAddress = '上海市市辖区黄浦区创新街道创新大道80号'
  expect(await unit(page, '老街杂货店')).toEqual({ ...theirs, type, wholeAddress, corporation: '新法人' })
})

it('a station keeps its place, people and equipment through an edit, and moves only with its address or a pick', async () => {
  const page = await userPhone()
  const stations = () => ask(page, '/platform/point/fireStation/getFireStationList')
  const detail = (stationId: number) => ask(page, `/platform/point/fireStation/getFireStationDetail?stationId=${stationId}`)
  const [first] = await stations()
  const before = await detail(first.stationId)
  expect(before.lng).toBeUndefined()
  const place = async () => {
    const { lng, lat } = (await stations())[0]
    return { lng, lat }
  }
  const edit = async (placeholder: string, text: string) => {
    await tap(page, '编辑')
    await field(page, placeholder).fill(text)
    await save(page)
    await heading(page, '消防站详情')
    await expect.poll(() => here(page).innerText()).toContain(text)
  }

  await go(page, '/firestation/fireStationMap')
  await here(page).getByAltText(first.stationCode).or(here(page).locator('.map-pin')).first().click()
  await tap(page, '查看详情')
  await heading(page, '消防站详情')
  await refuse(page, '/getOtherDicType', '服务繁忙', 2)
  await refuse(page, '/getFireStationList', '服务繁忙', 1)
  await tap(page, '编辑')
  await heading(page, '新增消防站')
  await tap(page, /重新加载/)
  await field(page, '请输入联系电话').fill('021-66660000')
  await save(page)
  await heading(page, '消防站详情')
  await expect.poll(() => here(page).innerText()).toContain('021-66660000')
  expect(await detail(first.stationId)).toMatchObject({ ...before, stationPhone: '021-66660000' })
  expect(await place()).toEqual({ lng: first.lng, lat: first.lat })

  await edit('请输入详细地址', '无人知晓路1号')
  expect(await place()).toEqual({ lng: first.lng, lat: first.lat })
  await edit('请输入详细地址', '创新大道80号')
  expect(await place()).toMatchObject({ lng: 121.49972 })

  await tap(page, '删除')
  await tap(page, '确认')
  await heading(page, '微型消防站')
  await expect.poll(() => here(page).locator('.map-pin').count()).toBe(5)
})

it('who saves a station last takes nothing away that somebody else has saved since', async () => {
  const page = await userPhone()
  const [, { stationId }] = await ask(page, '/platform/point/fireStation/getFireStationList')
  const detail = () => ask(page, `/platform/point/fireStation/getFireStationDetail?stationId=${stationId}`)
  await go(page, '/firestation/fireStationMap')
  await page.evaluate((id) => { location.hash = `/firestation/fireStationEdit?stationId=${id}` }, stationId)
  await field(page, '请输入联系电话').fill('021-66661111')

  const { type, ...station } = await detail()
  const memberInfo = [...station.memberInfo, { name: '新队员', phone: '13900000000', type: 3 }]
  const headers = { 'content-type': 'application/json', ...await page.evaluate(() => JSON.parse(localStorage.headers)) }
  const body = JSON.stringify({ ...station, stationType: type, memberInfo, address: '创新大道80号', lng: 121.49972, lat: 31.23969 })
  await fetch(`${url}/platform/point/fireStation/saveOrUpdateStation`, { method: 'POST', headers, body })

  const sent = watchRequests(page, '/saveOrUpdateStation')
  await refuse(page, '/getFireStationDetail', '服务繁忙', 1)
  await save(page)
  await says(page, '服务繁忙')
  expect(sent).toEqual([])
  await save(page)
  await arrive(page, 'fireStationMap')
  expect(sent).toMatchObject([{ lng: 121.49972, wholeAddress: expect.stringContaining('创新大道80号') }])
  expect(await detail()).toMatchObject({ stationPhone: '021-66661111', memberInfo, address: '创新大道80号' })
})

it('of two stations at one place, a further tap shows the other one', async () => {
  const page = await userPhone()
  const place = { lng: 121.484, lat: 31.252 }
  await page.route('**/getFireStationList*', route => route.fulfill({ json: { code: 200, msg: '', data: ['甲', '乙'].map((stationCode, i) => ({ stationId: i + 1, stationCode, ...place })) } }))
  await go(page, '/firestation/fireStationMap')
  const card = here(page).getByRole('heading', { name: '编号' })
  for (const shown of ['编号 乙', '编号 甲', '编号 乙']) {
    await here(page).locator('.map-pin').last().click({ force: true })
    await expect.poll(() => card.innerText()).toBe(shown)
    await breath(page)
  }
})

it('a new station stands where it was picked on the map', async () => {
  const page = await userPhone()
  await go(page, '/firestation/fireStationMap')
  await expect.poll(() => here(page).locator('.map-pin').count()).toBeGreaterThan(2)
  const count = await here(page).locator('.map-pin').count()
  await here(page).locator('.map-pin').last().click()
  const card = here(page).getByRole('heading', { name: '编号' })
  await card.waitFor()
  await tap(page, '新增')
  await tap(page, '选取位置')
  await says(page, '请先选择所在区域')
  await field(page, '请输入编号').fill('WXZ-新')
  await fillPlace(page, '创新大道80号')
  await tap(page, '选取位置')
  await dragMap(page)
  await tap(page, '确定')
  await expect.poll(() => field(page, '请输入详细地址').inputValue()).toContain('上海市黄浦区')
  await here(page).getByText('请选择类型').click()
  await pickOne(page, '社区微型消防站')
  await here(page).getByText('请选择所属单位').click()
  await pickOne(page, '星河购物广场')
  await tap(page, '新增人员')
  await field(page, '请输入名称').fill('张三')
  await field(page, '请输入手机号').fill('12000000000')
  await save(page)
  await says(page, '张三的手机号码输入有误')
  await field(page, '请输入手机号').fill('13900000000')
  const sent = watchRequests(page, '/saveOrUpdateStation')
  await save(page)
  await heading(page, '微型消防站')
  await expect.poll(() => here(page).locator('.map-pin').count()).toBe(count + 1)
  expect(await card.count()).toBe(0) // the map begins anew
  expect(sent).toMatchObject([{ stationId: '', stationType: '2', memberInfo: [{ name: '张三' }], facilitiesInfo: [] }])
  expect(Number(sent[0]!.lat)).toBeLessThan(31.239)
})
