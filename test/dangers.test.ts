import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { arrive, ask, breath, cameraPhone, cause, go, heading, here, holdUp, refuse, rows, says, sheet, tab, tap, useBrowser, watchRequests } from './browser.ts'

useBrowser()

interface Row { riskid: number, flowStatus: number, comment: string }
const risks = async (page: Page, bid: number, type: number): Promise<Row[]> =>
  (await ask(page, `/platform/smoke/risk/untreatedList/list?bid=${bid}&page=1&limit=99&type=${type}`)).untreatedRiskList
const state = (page: Page, word: string) => here(page).getByRole('status').getByText(word).waitFor()
const photos = (page: Page) => here(page).getByRole('button', { name: /^照片\d$/ })
async function act(page: Page, name: string, taps = 1) {
  await tap(page, '立即处理')
  await tap(page, name, taps)
}
async function addPhoto(page: Page, source = '拍照') {
  await sheet(page).getByText(source).click()
  await breath(page)
}

it('a hidden danger is dealt with, with a photo: lists, cards and messages agree', async () => {
  const page = await cameraPhone()
  const numbers = async () => (await ask(page, '/platform/building/base/card/list?page=1&limit=1'))[0].riskDetail
  const before = await numbers()

  await page.getByText('隐患', { exact: true }).first().click()
  await expect.poll(() => rows(page).first().innerText()).toMatch(/^所有未处理隐患\s+\d+$/)
  await rows(page).filter({ hasText: '滨江商务中心A座' }).click()
  await expect.poll(() => rows(page).count()).toBe(before.untreatedNum)
  const [{ comment }] = await risks(page, 201, 0) as [Row]
  await rows(page).filter({ hasText: comment }).click()
  await state(page, '待处理隐患')

  const started = watchRequests(page, '/processRisk')
  await act(page, '开始处理', 2)
  await state(page, '处理中隐患')
  expect(started).toHaveLength(1)
  for (const count of [1, 2, 3]) {
    await act(page, '添加图片')
    await addPhoto(page)
    await says(page, '上传成功！')
    await expect.poll(() => photos(page).count()).toBe(count)
  }
  await act(page, '添加图片')
  await page.getByText('照片最多三张').waitFor()
  await page.locator('.van-dialog:visible button').click()
  await photos(page).nth(1).click()
  await heading(page, '2/3')
  expect(await here(page).getByText('删除').count()).toBe(0)
  await page.goBack()
  await act(page, '处理完成')
  await state(page, '已处理隐患')
  expect(await here(page).getByText('立即处理').count()).toBe(0)

  await page.goBack()
  await expect.poll(() => rows(page).count()).toBe(before.untreatedNum - 1)
  await tab(page, '已处理')
  await expect.poll(() => rows(page).first().innerText()).toContain(comment)
  expect(await rows(page).first().innerText()).toContain('完成处理')
  expect(await numbers()).toEqual({ ...before, untreatedNum: before.untreatedNum - 1, processedNum: before.processedNum + 1 })
  await page.goBack()
  await expect.poll(() => rows(page).filter({ hasText: '滨江商务中心A座' }).innerText()).toContain(String(before.untreatedNum - 1))
  await go(page, '/menu/notice/noticedefect/20')
  await here(page).locator('article, .card', { hasText: comment }).first().getByText('已处理').waitFor()
})

it('what is done waits for its photo; one that fails stays, and goes first at the next try', async () => {
  const page = await cameraPhone()
  const [{ riskid }] = await risks(page, 201, 1) as [Row]
  await go(page, `/defect/defectDetail/201/${riskid}`)
  await state(page, '处理中隐患')
  const sent: string[] = []
  page.on('request', request => /upload\/image|finishRisk/.test(request.url()) && sent.push(new URL(request.url()).pathname.split('/').at(-1)!))
  const goOn = await holdUp(page, '/upload/image')
  await refuse(page, '/upload/image', '服务繁忙', 1)
  await act(page, '添加图片')
  await addPhoto(page)
  await says(page, '照片上传失败：服务繁忙')
  await act(page, '处理完成')
  await here(page).getByLabel('加载中').first().waitFor()
  expect(sent).toEqual(['image', 'image'])
  goOn()
  await state(page, '已处理隐患')
  expect(sent).toEqual(['image', 'image', 'finishRisk'])
  await expect.poll(() => photos(page).count()).toBeGreaterThan(0)
})

it('one is ignored, one assigned, and again to somebody else: then only the name changes', async () => {
  const page = await cameraPhone()
  for (const _ of [1, 2]) await cause('risk', { bid: 203 })
  const before = await risks(page, 203, 0)
  const second = before[1]!
  await go(page, '/defect/defectList/203')
  await rows(page).first().click()
  await act(page, '忽略隐患')
  await state(page, '已忽略隐患')
  await page.goBack()
  await expect.poll(() => rows(page).count()).toBe(before.length - 1)

  await rows(page).first().click()
  const sent = watchRequests(page, '/assignUser')
  await act(page, '指派他人')
  await tap(page, '确定')
  await says(page, '请选择人员')
  await rows(page).filter({ hasText: '石磊' }).click()
  await tap(page, '确定', 2)
  await says(page, '指派成功')
  await here(page).getByText('已指派给石磊').waitFor()
  expect(sent).toEqual([{ bid: 203, riskid: second.riskid, assignId: 132, assignName: '石磊', targetOrgCode: '100005' }])
  await act(page, '指派他人')
  await rows(page).filter({ hasText: '王强' }).click()
  await tap(page, '确定')
  await here(page).getByText('已指派给王强').waitFor()
  const asked = watchRequests(page, '/untreatedList/list')
  await page.goBack()
  await tab(page, '处理中')
  await expect.poll(() => rows(page).filter({ hasText: second.comment }).first().innerText()).toContain('王强·待维修')
  await tab(page, '已处理')
  await expect.poll(() => rows(page).first().innerText()).toContain('已忽略')
  expect(asked.map(({ type }) => type).sort()).toEqual(['0', '1', '2'])
})

it('who doesn\'t work on the building is refused, and the danger stays as it is', async () => {
  const page = await cameraPhone('13800000003')
  const before = await risks(page, 202, 0)
  await go(page, `/defect/defectDetail/202/${before[0]!.riskid}`)
  await act(page, '开始处理')
  await says(page, '您没有处理该隐患的权限！')
  await state(page, '待处理隐患')
  expect(await risks(page, 202, 0)).toEqual(before)
})

it('a report in three steps lands in the right tab, and the next one holds nothing of it', async () => {
  const page = await cameraPhone()
  const sent = watchRequests(page, '/addrisk')
  const next = () => tap(page, '下一步')
  const pickPerson = async (name: string) => {
    await tap(page, /^处理人/)
    await rows(page).filter({ hasText: name }).click()
    await tap(page, '确定')
    await heading(page, '上报隐患')
    await here(page).getByText(name).waitFor()
  }
  const pickBuilding = async (name: string) => {
    await tap(page, /^建筑/)
    await rows(page).filter({ hasText: name }).click()
    await tap(page, '确定')
    await heading(page, '上报隐患')
    await here(page).getByText(name).waitFor()
  }
  const box = async (text: string) => {
    await page.getByText(text).waitFor()
    await page.locator('.van-dialog:visible button').click()
    await breath(page)
  }
  await go(page, '/defect/defectList/-1')
  await tap(page, '隐患上报')
  expect(await here(page).getByText('下一步').locator('..').locator('..').isDisabled()).toBe(true)
  await tap(page, '是')
  await tap(page, /^处理人/)
  await box('请先选择建筑物')
  await pickBuilding('滨江商务中心A座')
  await pickPerson('方正')
  // Another building has other people.
  await pickBuilding('星河购物广场')
  expect(await here(page).getByText('方正').count()).toBe(0)
  await pickPerson('石磊')
  await next()
  for (const count of [1, 2]) {
    await here(page).getByLabel('添加照片').click()
    await addPhoto(page, '从相册选取')
    await expect.poll(() => photos(page).count()).toBe(count)
  }
  await here(page).getByLabel('删除照片').first().click()
  await expect.poll(() => photos(page).count()).toBe(1)
  await next()
  await tap(page, '提交')
  await box('请输入隐患描述')
  await here(page).getByPlaceholder('在这里填写').fill('3层扶梯口堆放促销展台')
  await tap(page, '提交', 2)
  await says(page, '上报成功')
  await arrive(page, 'defectList')
  await tab(page, '已处理')
  await expect.poll(() => rows(page).first().innerText()).toMatch(/3层扶梯口堆放促销展台\s*完成处理/)
  expect(sent).toHaveLength(1)
  expect(sent[0]!.file).toHaveLength(1)
  expect(sent[0]).toMatchObject({ bid: 203, flowstatus: '2', executor: '石磊', executorid: 132, targetOrgCode: '100005' })

  await tap(page, '隐患上报')
  await here(page).getByText('请选择').waitFor()
  await pickBuilding('新区图书馆')
  await next()
  expect(await photos(page).count()).toBe(0)
  await refuse(page, '/upload/image', '图片无法识别')
  await here(page).getByLabel('添加照片').click()
  await addPhoto(page, '从相册选取')
  await says(page, '照片上传失败：图片无法识别')
  await next()
  await here(page).getByPlaceholder('在这里填写').fill('阅览室应急灯不亮')
  await tap(page, '提交')
  await here(page).getByLabel('删除照片').click() // back at the photos, where the lost one can be given up
  await breath(page)
  await next()
  await tap(page, '提交')
  await arrive(page, 'defectList')
  await tab(page, '未处理')
  await expect.poll(() => rows(page).first().innerText()).toContain('阅览室应急灯不亮')
  expect(sent[1]).toEqual({ bid: 204, riskdescribe: '阅览室应急灯不亮', risksolution: '', file: [], flowstatus: '0', targetOrgCode: '', executorid: '', executor: '' })
})
