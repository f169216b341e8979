import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, ask, breath, cameraPhone, cause, go, heading, here, hold, lose, pullUp, refuse, rows, says, sheet, tab, tap, useBrowser, watchRequests } from './browser.ts'

useBrowser()

const untreated = async (page: Page, bid = 201): Promise<number[]> =>
  (await ask(page, `/platform/fault/untreated/up/list?bid=${bid}&page=1&limit=99`)).untreatedFaultList.map((row: { faultId: number }) => row.faultId)
const state = (page: Page, word: string) => here(page).getByRole('status').getByText(word).waitFor()
async function act(page: Page, name: string, taps = 1) {
  await tap(page, '立即处理')
  await tap(page, name, taps)
}
/** Chooses in the sheets that rise one after the other. */
async function choose(page: Page, ...names: string[]) {
  for (const name of names) {
    await sheet(page).getByText(name, { exact: true }).or(sheet(page).filter({ hasText: name })).first().click()
    await breath(page)
  }
}

it('an order is repaired, with a photo: lists, cards, messages, points and numbers agree', async () => {
  const page = await cameraPhone()
  const numbers = async () => {
    const [card] = await ask(page, '/platform/building/base/card/list?page=1&limit=1')
    const { faultCount } = await ask(page, '/platform/building/base/appstatus?bid=201')
    const days = await ask(page, '/platform/statistics/fault/repairedSta?bid=201&period=7')
    return { ...card.faultDetail, faultCount, repaired: days.at(-1).atRepairedFaultTotal }
  }
  const before = await numbers()
  const [first] = await untreated(page)

  await page.getByText('故障', { exact: true }).first().click()
  await expect.poll(() => rows(page).first().innerText()).toMatch(/^所有未处理故障\s+\d+$/)
  await rows(page).filter({ hasText: '滨江商务中心A座' }).click()
  await expect.poll(() => rows(page).count()).toBe(10)
  const what = (await rows(page).first().innerText()).split('\n').at(-1)!
  await rows(page).first().click()
  await state(page, '待维修故障')

  const started = watchRequests(page, '/flow/startRepair')
  await act(page, '开始维修', 2)
  await state(page, '维修中故障')
  expect(started).toMatchObject([{ bid: '201', faultId: String(first) }])
  await act(page, '添加图片')
  await choose(page, '添加现场照片', '拍照')
  await here(page).getByText('现场', { exact: true }).waitFor()
  await act(page, '完成维修')
  await state(page, '已维修故障')
  expect(await here(page).getByText('立即处理').count()).toBe(0)

  await page.goBack()
  await expect.poll(() => rows(page).count()).toBe(9)
  await pullUp(page)
  expect(await rows(page).first().getAttribute('data-moved')).toBeNull() // it has long stood there, and takes a tap
  await tab(page, '已处理故障')
  await expect.poll(() => rows(page).first().innerText()).toContain(what)
  expect(await rows(page).first().innerText()).toContain('已维修')
  await page.goBack()
  await expect.poll(() => rows(page).filter({ hasText: '滨江商务中心A座' }).innerText()).toContain(String(before.untreatedNum - 1))
  expect(await numbers()).toEqual({
    ...before, untreatedNum: before.untreatedNum - 1, processedNum: before.processedNum + 1, faultCount: before.faultCount - 1, repaired: before.repaired + 1,
  })
  await go(page, '/menu/notice/noticefault/5')
  await here(page).locator('article, .card', { hasText: what }).first().getByText('已维修').waitFor()
})

it('an order is assigned, and again to somebody else: then only the name changes', async () => {
  const page = await cameraPhone()
  await go(page, '/fault/faultList/203')
  await rows(page).first().click()
  const sent = watchRequests(page, '/flow/assign')
  await tap(page, '应急维保')
  await page.getByText('被指派故障处理人将收到语音电话提示?').waitFor()
  await tap(page, '确认')
  await heading(page, '选择成员')
  await tap(page, '完成')
  await says(page, '请选择人员')

  // Somebody chosen and taken back is not chosen.
  await rows(page).filter({ hasText: '方正' }).click()
  await rows(page).filter({ hasText: '方正' }).click()
  await tap(page, '完成')
  await says(page, '请选择人员')
  await rows(page).filter({ hasText: '石磊' }).click()
  await tap(page, '完成', 2)
  await says(page, '指派成功')
  await here(page).getByText('指派给石磊').waitFor()
  expect(sent).toMatchObject([{ emergencystatus: '1', targetOrgCode: '100005', executorPhone: '13800000032' }])

  await act(page, '指派他人')
  await rows(page).filter({ hasText: '王强' }).click()
  await tap(page, '完成')
  await here(page).getByText('指派给王强').waitFor()
  await here(page).getByText('应急维保').waitFor()
  const lists = watchRequests(page, '/process/list')
  await page.goBack()
  await tab(page, '处理中故障')
  await expect.poll(() => rows(page).first().innerText()).toMatch(/应急\s*王强·待维修/)
  expect(lists).toHaveLength(1)

  // Its repair begins: it stays under its tab, also where that doesn't load.
  await rows(page).first().click()
  await act(page, '开始维修')
  await state(page, '维修中故障')
  await refuse(page, '/process/list')
  await page.goBack()
  await says(page, '服务繁忙')
  expect(await rows(page).first().innerText()).toContain('王强')
})

it('in a batch the chosen faults are handled and no others, unless the choice stands for all', async () => {
  const page = await cameraPhone()
  await go(page, '/fault/faultList/201')
  await here(page).getByText('长按可批量处理').waitFor()
  const before = await untreated(page)
  const [ignored, repaired, all] = [watchRequests(page, '/batchIgnore'), watchRequests(page, '/batchStartRepair'), watchRequests(page, '/allElectionStartRepair')]

  await hold(page, 1)
  await rows(page).nth(1).click()
  await tap(page, '忽略故障')
  await says(page, '请选择故障')
  await rows(page).nth(0).click()
  await rows(page).nth(4).click()
  await tap(page, '忽略故障', 2)
  await says(page, '故障已忽略')
  expect(ignored).toEqual([{ bidAndId: [0, 4].map(at => ({ bid: 201, id: before[at] })) }])
  await expect.poll(() => rows(page).count()).toBe(8)

  // Those still shown are few of many now: chosen one by one they are sent one by one, and the others come up.
  for (let at = 0; at < 8; at++) await rows(page).nth(at).click()
  await here(page).getByText('已选 8 条').waitFor()
  await tap(page, '开始维修')
  await says(page, '故障已开始维修')
  const left = before.filter((_, at) => at > 9)
  expect(repaired[0]!.bidAndId).toHaveLength(8)
  expect(await untreated(page)).toEqual(left)
  await expect.poll(() => rows(page).count()).toBe(left.length)

  await hold(page, 0)
  await tap(page, '全选')
  await here(page).getByText('已选全部').waitFor()
  await tap(page, '指派他人')
  await heading(page, '选择成员')
  await page.goBack()
  await here(page).getByText('已选全部').waitFor()
  await tap(page, '开始维修')
  await here(page).getByText('暂无数据').waitFor()
  expect(all).toEqual([{ bid: '201' }])
  await tab(page, '处理中故障')
  await expect.poll(() => rows(page).count()).toBe(10)

  await go(page, '/fault/faultList/-1')
  await hold(page, 0)
  expect(await here(page).getByText('指派他人').count()).toBe(0)
})

it('chosen faults are assigned together, and a refused batch keeps the choice', async () => {
  const page = await cameraPhone()
  await go(page, '/fault/faultList/202')
  const before = await untreated(page, 202)
  await hold(page, 0)
  await refuse(page, '/flow/batchIgnore', '服务繁忙', 1)
  await tap(page, '忽略故障')
  await says(page, '服务繁忙')
  await here(page).getByText('已选 1 条').waitFor()
  await tap(page, '指派他人')
  await rows(page).filter({ hasText: '杨帆' }).click()
  await tap(page, '完成')
  await says(page, '故障已指派成功')
  expect(await untreated(page, 202)).toEqual(before.slice(1))
  await expect.poll(() => rows(page).count()).toBe(before.length - 1)
  await tap(page, '取消')
  await tab(page, '处理中故障')
  await here(page).getByText('杨帆·待维修').first().waitFor()
})

it('a colleague has handled one of the chosen faults: it leaves the list, and the others are assigned', async () => {
  const page = await cameraPhone()
  for (let faults = 0; faults < 4; faults++) await cause('fault', { bid: 201 })
  await go(page, '/fault/faultList/201')
  const [, second, third] = await untreated(page)
  await hold(page, 1)
  await rows(page).nth(2).click()
  await ask(page, `/platform/fault/flow/startRepair?bid=201&faultId=${second}`)
  const sent = watchRequests(page, '/flow/batchAssign')
  for (const count of [2, 1]) {
    await here(page).getByText(`已选 ${count} 条`).waitFor()
    await tap(page, '指派他人')
    await rows(page).filter({ hasText: '刘洋' }).click()
    await tap(page, '完成')
    await arrive(page, 'faultList')
  }
  await says(page, '故障已指派成功')
  expect(sent[1]!.bidAndId).toEqual([{ bid: 201, id: third }])
})

it('an answer that gets lost: the order says whether it is under repair, and the list follows', async () => {
  const page = await cameraPhone()
  await go(page, '/fault/faultList/215')
  await expect.poll(() => rows(page).count()).toBe(0) // another team's
  await go(page, '/fault/faultList/203')
  const before = await untreated(page, 203)
  await expect.poll(() => rows(page).count()).toBe(before.length)
  await rows(page).last().click()
  await lose(page, '/flow/startRepair')
  await act(page, '开始维修')
  await state(page, '维修中故障')
  await page.goBack()
  await expect.poll(() => rows(page).count()).toBe(before.length - 1)

  // Where the order doesn't come either, the next refusal brings it.
  await rows(page).last().click()
  await state(page, '待维修故障')
  await lose(page, '/flow/startRepair')
  await page.route('**/process/detail*', route => route.abort(), { times: 1 })
  await act(page, '开始维修')
  await says(page, '服务连接出错，请稍后再试！')
  await state(page, '待维修故障')
  await act(page, '开始维修')
  await state(page, '维修中故障')
  await page.goBack()
  await expect.poll(() => rows(page).count()).toBe(before.length - 2)
})

it('an order that a message of another team leads to is photographed and assigned for that team', async () => {
  const page = await cameraPhone()
  const teams: Record<string, string | undefined> = {}
  page.on('request', request => teams[new URL(request.url()).pathname.split('/').at(-1)!] = request.headers().orgcode)
  const messages = await ask(page, '/platform/msg/up/faultMsgs?typeId=5&orgCode=100002&page=1&limit=10&flowStatus=0')
  const { objId, bid } = messages.untreatedFaultList[0]
  await go(page, `/fault/faultDetail/${bid}/${objId}/0?frommsg=msg&orgCode=100002&ruleTime=1`)
  await here(page).getByText('处理超时').waitFor()
  await act(page, '开始维修')
  await state(page, '维修中故障')
  await act(page, '添加图片')
  await choose(page, '添加维修单照片', '从相册选取')
  await here(page).getByText('维修单', { exact: true }).waitFor()
  await act(page, '指派他人')
  await rows(page).filter({ hasText: '刘洋' }).click()
  await tap(page, '完成')
  await here(page).getByText('指派给刘洋').waitFor()
  expect(teams).toMatchObject({ detail: '100001', startRepair: '100001', image: '100002', allOrgs: '100002', assign: '100002' })
})

it('photos of the newest step are viewed and deleted, at most three of a kind are added', async () => {
  const page = await cameraPhone()
  const orders: { faultId: number, flowStatus: number }[] = await ask(page, '/platform/fault/process/list?bid=201&page=1&limit=99')
  const { faultId } = orders.find(({ flowStatus }) => flowStatus === 3)!
  await go(page, `/fault/faultDetail/201/${faultId}`)
  const photos = here(page).getByRole('button', { name: /^照片\d$/ })
  await photos.first().waitFor()
  for (let count = await photos.count(); count < 3; count++) {
    await act(page, '添加图片')
    await choose(page, '添加现场照片', '拍照')
    await expect.poll(() => photos.count()).toBe(count + 1)
  }
  await act(page, '添加图片')
  await choose(page, '添加现场照片')
  await page.getByText('现场照片最多三张').waitFor()
  await page.locator('.van-dialog:visible button').click()

  const deleted = watchRequests(page, '/upload/delete')
  await photos.nth(2).click()
  await heading(page, '3/3')
  await refuse(page, '/upload/delete', '服务繁忙', 1)
  await tap(page, '删除')
  await says(page, '服务繁忙')
  await heading(page, '3/3')
  await tap(page, '删除')
  await heading(page, '1/2')
  await page.reload()
  await heading(page, '1/2')
  await breath(page)
  await lose(page, '/upload/delete')
  await tap(page, '删除')
  await heading(page, '故障详情')
  await expect.poll(() => photos.count()).toBe(1)
  await photos.click()
  await heading(page, '1/1')
  await breath(page)
  await tap(page, '删除')
  await heading(page, '故障详情')
  await expect.poll(() => photos.count()).toBe(0)
  expect(deleted).toHaveLength(4)
})

it('a repair isn\'t done while its photo hasn\'t arrived, unless that one is given up', async () => {
  const page = await cameraPhone()
  const orders: { faultId: number, flowStatus: number }[] = await ask(page, '/platform/fault/process/list?bid=201&page=1&limit=99')
  await go(page, `/fault/faultDetail/201/${orders.find(({ flowStatus }) => flowStatus === 3)!.faultId}`)
  await refuse(page, '/upload/image', '服务繁忙')
  const ended = watchRequests(page, '/flow/repaired')
  await act(page, '添加图片')
  await choose(page, '添加维修单照片', '拍照')
  await says(page, '照片上传失败：服务繁忙')
  for (const action of ['完成维修', '指派他人']) {
    await act(page, action)
    await says(page, '照片上传失败：服务繁忙')
  }
  await heading(page, '故障详情')
  expect(ended).toEqual([])
  await here(page).getByLabel('删除照片').click()
  await act(page, '完成维修')
  await state(page, '已维修故障')
})

it('a report by hand arrives once, with its photos and its handler, and stands in the list', async () => {
  const page = await cameraPhone()
  const sent = watchRequests(page, '/manual/add')
  await go(page, '/fault/faultList/-1')
  await tab(page, '处理中故障')
  await tap(page, '故障报修')
  const box = async (text: string) => {
    await page.getByText(text).waitFor()
    await page.locator('.van-dialog:visible button').click()
    await breath(page)
  }
  await tap(page, /故障处理人/)
  await box('请先选择建筑物')
  await tap(page, '提交')
  await box('请选择建筑物')

  await tap(page, /^建筑/)
  await rows(page).filter({ hasText: '星河购物广场' }).click()
  await tap(page, '下一步')
  await here(page).getByText('星河购物广场').waitFor()
  await tap(page, '提交')
  await box('请选择指派人')
  // Somebody who is there for two teams is marked in the one that was tapped.
  await tap(page, /故障处理人/)
  await rows(page).filter({ hasText: '石磊' }).click()
  await tap(page, '完成')
  await tap(page, /故障处理人/)
  await expect.poll(() => here(page).locator('.pick-mark .icon').count()).toBe(1)
  await page.goBack()
  // The same building again keeps the handler, another one doesn't.
  await tap(page, /^建筑/)
  await tap(page, '下一步')
  await here(page).getByText('石磊').waitFor()
  await tap(page, '提交')
  await box('请输入故障描述')

  await here(page).getByPlaceholder('在这里填写').fill('2层扶梯旁消火栓箱门脱落')
  for (const count of [1, 2]) {
    await here(page).getByLabel('添加照片').click()
    await choose(page, '拍照')
    await expect.poll(() => here(page).getByRole('button', { name: /^照片\d$/ }).count()).toBe(count)
  }
  await here(page).getByLabel('照片2').click()
  await heading(page, '2/2')
  await tap(page, '删除')
  await heading(page, '1/1')
  await page.goBack()
  await here(page).getByRole('switch').click()
  await page.route('**/manual/add*', async (route) => {
    // What is on its way can't be changed any more, and no other page hides that it has arrived.
    await here(page).getByText('建筑', { exact: true }).click({ force: true })
    await route.continue()
  })
  await tap(page, '提交', 2)
  await says(page, '应急维保任务已通知到相关人员，请知晓')
  await arrive(page, 'faultList')
  await expect.poll(() => rows(page).first().innerText()).toMatch(/2层扶梯旁消火栓箱门脱落\s*应急\s*石磊·待维修/)
  expect(sent).toHaveLength(1)
  expect(sent[0]!.attach).toHaveLength(1)
  expect(sent[0]).toMatchObject({ bid: 203, targetOrgCode: '100005', emergencystatus: 1, executorPhone: '13800000032' })

  // The next report holds nothing of it.
  await tap(page, '故障报修')
  await expect.poll(() => here(page).getByText('请选择').count()).toBe(2)
  expect(await here(page).getByRole('button', { name: /^照片\d$/ }).count()).toBe(0)
})
