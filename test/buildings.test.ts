import { expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import {
  arrive, breath, chooseTeam, go, here, holdUp, list, logIn, newPhone, pullDown, pullUp, refuse, rows, says, settled, title, useBrowser, userPhone,
  watchRequests,
} from './browser.ts'

useBrowser()

const tab = (page: Page) => page.getByRole('button', { name: '建筑', exact: true }).or(page.getByRole('link', { name: '建筑', exact: true })).click()
const goto = (page: Page, path: string) => go(page, `/menu/buildings/${path}`)

/** A swipe of the finger over the cards, as the browser reports one. */
async function swipe(page: Page, by: number) {
  const finger = (type: string, clientX: number) => here(page).locator('.swipe').dispatchEvent(type, { clientX, clientY: 300, pointerType: 'touch' })
  await finger('pointerdown', 200)
  await finger('pointermove', 200 + by / 2)
  await finger('pointermove', 200 + by)
  await finger('pointerup', 200 + by)
}
const alts = (images: Element[]) => images.map(image => image.getAttribute('alt'))
const card = (page: Page) => here(page).locator('article:not([inert])')
/** The first steps on a phone that has seen the guides. */
async function openCards() {
  const page = await newPhone()
  await page.addInitScript(() => Object.assign(localStorage, { buildinglistguidedone: 'true', buildingcardguidedone: 'true' }))
  await logIn(page)
  await tab(page)
  await here(page).getByRole('button', { name: '卡片' }).click()
  return page
}

it('many buildings stand in a list, with a guide once, pages and a search', async () => {
  const page = await userPhone()
  const showGuide = await holdUp(page, '/buildinglistguide.png')
  await tab(page)
  await expect.poll(() => rows(page).count()).toBe(10)
  expect(await here(page).locator('.guide').isVisible()).toBe(false) // nothing dark lies over them while its picture is on its way
  showGuide()
  await page.getByRole('button', { name: '右上角可切换为卡片' }).click()
  expect(await rows(page).allInnerTexts()).toMatchObject([
    /滨江商务中心A座[^]*95 分[^]*保障中/, /79.5 分/, /59 分$/, /60 分/, /0 分$/, /^未认证[^]*养老服务中心[^]*管理部$/, /88 分/, /1号楼[^]*管理部$/, /^未认证/, /91 分/,
  ].map(words => expect.stringMatching(words)))

  const searches = watchRequests(page, '/base/list')
  const lists = watchRequests(page, '/build/list')
  const content = list(page)
  await content.evaluate(box => box.scrollTop = box.scrollHeight)
  await expect.poll(() => rows(page).count()).toBe(12)
  expect(lists).toMatchObject([{ page: '2', limit: '10' }])

  await content.evaluate(box => box.scrollTop = 0)
  const search = here(page).getByPlaceholder('搜索')
  await search.fill('图书馆')
  expect(searches).toEqual([])
  await search.press('Enter')
  await expect.poll(() => rows(page).allInnerTexts()).toEqual([expect.stringContaining('新区图书馆')])
  expect(searches).toMatchObject([{ buildName: '图书馆', page: '1', limit: '10', order: '0' }])
  await page.waitForTimeout(300)
  expect(page.url()).toContain('buildingMain') // a building found doesn't open by itself
  await search.fill('')
  await expect.poll(() => rows(page).count()).toBe(10)

  await here(page).getByRole('button', { name: '卡片' }).click()
  await page.getByRole('button', { name: '左右滑动' }).click()
  await here(page).getByRole('button', { name: '列表' }).click()
  await expect.poll(() => rows(page).count()).toBe(10)
  expect(await page.getByRole('button', { name: '切换为' }).count()).toBe(0)
})

it('another team leaves no trace of the former one', async () => {
  const page = await userPhone()
  await tab(page)
  await page.getByRole('button', { name: '右上角可切换为卡片' }).click()
  await expect.poll(() => rows(page).count()).toBe(10)
  // The next page of the first team arrives after the whole list of the second.
  await page.route(/build\/list.*page=2/, async (route) => {
    const reply = await route.fetch()
    await new Promise(resolve => setTimeout(resolve, 1500))
    await route.fulfill({ response: reply }).catch(() => {})
  })
  await list(page).evaluate(box => box.scrollTop = box.scrollHeight)
  await chooseTeam(page, '市第三人民医院保卫科')
  await expect.poll(() => rows(page).count()).toBe(2)
  await page.waitForTimeout(1800)
  expect(await rows(page).allInnerTexts()).toEqual([expect.stringContaining('门诊楼'), expect.stringContaining('住院部')])
  expect(await title(page).innerText()).toBe('市第三人民医院保卫科')

  // Its only building opens by itself in a list, pulled down once more; a team without buildings has none to show.
  await chooseTeam(page, '云栖酒店工程部')
  for (const again of [true, false]) {
    await arrive(page, 'certificationbuilding/215')
    await page.goBack()
    await arrive(page, 'buildingMain')
    await settled(page)
    if (again) await pullDown(page)
  }
  await chooseTeam(page, '城东志愿消防队')
  await here(page).locator('.nothing:visible').waitFor()
  await here(page).getByRole('button', { name: '卡片' }).click()
  await page.getByRole('button', { name: '左右滑动' }).click()
  expect(await here(page).locator('article').count()).toBe(0)
})

it('a check shows in the list, which stays also with a single building', async () => {
  const page = await userPhone()
  await tab(page)
  await page.getByRole('button', { name: '右上角可切换为卡片' }).click()
  await chooseTeam(page, '云栖酒店工程部')
  await arrive(page, 'certificationbuilding/215')
  const lists = watchRequests(page, '/build/list')
  await here(page).getByRole('button', { name: '立即体检' }).click()
  await here(page).locator('.summary').waitFor({ timeout: 30_000 })
  for (const screen of ['certificationbuilding', 'buildingMain']) {
    await page.goBack()
    await arrive(page, screen)
    await settled(page)
  }
  await breath(page)
  expect(lists).toHaveLength(1)
  expect(page.url()).toContain('buildingMain')
})

it('few buildings stand on cards, and each part of a card opens its screen', async () => {
  const page = await newPhone()
  await page.route('**/base/card/list*', async (route) => {
    const reply = await route.fetch()
    const body = await reply.json()
    Object.assign(body.data[0] ?? {}, {
      fireDetail: { processedNum: 2, untreatedNum: '0' }, faultDetail: { processedNum: 1, doingNum: '1', untreatedNum: 2 }, riskDetail: null,
      dayDetail: { isDo: true, completionRates: 80 }, moonDetail: { isDo: 1 }, bstatus: 3,
    })
    await route.fulfill({ response: reply, json: body })
  })
  await logIn(page)
  await tab(page)
  await page.getByRole('button', { name: '右上角可切换为卡片' }).click()
  await chooseTeam(page, '市第三人民医院保卫科')
  await page.getByRole('button', { name: '首页' }).or(page.getByRole('link', { name: '首页' })).click()
  await tab(page)
  await page.getByRole('button', { name: '左右滑动' }).click()

  const bars = () => card(page).locator('.bar').evaluateAll(bars => bars.map(bar => [...bar.children].map(part => (part as HTMLElement).style.width)))
  await expect.poll(bars).toEqual([['50%'], ['25%', '25%', '50%'], []])
  const words = (await card(page).innerText()).replace(/\s+/g, '')
  for (const part of ['83分', '2火警', '4故障', '0隐患', '完成80%', '已巡检', '正在维保']) expect(words).toContain(part)

  await swipe(page, -150)
  await expect.poll(() => card(page).innerText()).toContain('住院部')
  await swipe(page, 150)
  await expect.poll(() => card(page).innerText()).toContain('门诊楼')

  const parts: [part: string, screen: string][] = [
    ['消防安全评分', 'certificationbuilding/213'], ['火警', 'fireinfo/213'], ['故障', 'faultList/213'], ['隐患', 'defectList/213'],
    ['今日消防巡检', 'inspectiondetail/213'], ['维保状态', 'maintainNormal/213'],
  ]
  for (const [part, screen] of parts) {
    await card(page).getByText(part, { exact: true }).click()
    await arrive(page, screen)
    await page.goBack()
    await arrive(page, 'buildingMain')
  }
})

it('the cards of many buildings arrive page by page, and pulled down the same one stays', async () => {
  const page = await openCards()
  const asked = watchRequests(page, '/card/list')
  for (const name of ['科技孵化园', '星河购物广场', '新区图书馆']) {
    await swipe(page, -150)
    await expect.poll(() => card(page).innerText()).toContain(name)
  }
  expect(asked.map(({ page }) => page)).toEqual(['2'])

  await pullDown(page)
  await expect.poll(() => asked.map(({ page }) => page)).toEqual(['2', '1', '2'])
  await expect.poll(() => here(page).getByText('松开刷新').count()).toBe(0)
  expect(await card(page).innerText()).toContain('新区图书馆')
})

it('a fire decided on this phone is handled on its building\'s card, too', async () => {
  const page = await openCards()
  const open = async () => Number((await card(page).locator('.tile').first().innerText()).match(/未处理\s*(\d+)/)![1])
  const before = await open()
  const asked = watchRequests(page, '/card/list')
  await card(page).getByText('火警', { exact: true }).click()
  await here(page).locator('.row').first().click()
  await here(page).getByText('立即处理').click()
  await page.getByText('误报火警').last().click()
  await here(page).getByText('已处理火警').waitFor()
  await page.goBack()
  await arrive(page, 'fireinfo')
  await refuse(page, '/card/list', '服务繁忙', 1)
  for (const left of [before, before - 1]) {
    await page.goBack()
    await arrive(page, 'buildingMain')
    await expect.poll(() => asked.length).toBe(before - left + 1)
    await expect.poll(open).toBe(left)
    await card(page).getByText('消防安全评分').click()
    await arrive(page, 'certificationbuilding')
  }
  await page.goBack()
  await arrive(page, 'buildingMain')
  await page.waitForTimeout(300)
  expect(asked).toHaveLength(2) // nothing has changed since
})

it('neither list nor cards show before the number of buildings has come', async () => {
  const page = await newPhone()
  let answer!: () => void
  const held = new Promise<void>(resolve => answer = resolve)
  await page.route('**/build/number*', async (route) => {
    await held
    await route.fulfill({ json: { code: 200, data: 3 } })
  })
  await logIn(page)
  const loaded = page.waitForResponse(/card\/list/)
  await tab(page)
  await loaded
  await page.waitForTimeout(300)
  expect(await here(page).locator('.pull-list').count()).toBe(0)
  answer()
  await card(page).waitFor()
  expect(await rows(page).count()).toBe(0)
})

it('a building\'s home leads to its record and its guarantees, and the cross back to the first page', async () => {
  const page = await userPhone()
  await tab(page)
  await page.getByRole('button', { name: '右上角可切换为卡片' }).click()

  for (const again of [false, true]) {
    await rows(page).filter({ hasText: '滨江商务中心A座' }).click()
    await here(page).getByAltText('守护中').waitFor()
    expect((await here(page).innerText()).replace(/\s+/g, '')).toMatch(/95分消防评分消防评分排名第2名击败了全平台83%的建筑物/)
    expect(await here(page).locator('.ring-filled').getAttribute('stroke-dasharray')).toBe('95 100')
    if (again) await here(page).getByText('建筑物信息').click()
    else await here(page).getByText('火灾意外保障').click()
    await here(page).getByRole('button', { name: '关闭' }).click()
    await arrive(page, 'buildingMain')
    await expect.poll(() => rows(page).count()).toBe(10)
  }

  await rows(page).filter({ hasText: '养老服务中心' }).click()
  await expect.poll(() => title(page).innerText()).toBe('长乐社区养老服务中心')
  expect((await here(page).innerText()).replace(/\s+/g, '')).toContain('0分消防评分')
  expect(await here(page).getByText('守护计划').count()).toBe(0)
})

it('the record\'s codes are read as words', async () => {
  const page = await newPhone()
  await page.route('**/base/detail*', route => route.fulfill({ json: { code: 200, data: {
    base: { name: '甲楼', area: 0, height: 31.5, upperNum: 0, downNum: '' },
    other: { structType: 4, useType: '11111', useNature: 'X', fireRate: '1', alarmHostBrand: ['安盾', '华讯'], alarmHostCode: ['A-1'], isDanger: '0', isKeyunit: '1' },
  } } }))
  await refuse(page, '/base/detail', '服务繁忙', 1)
  await logIn(page)
  await goto(page, 'morebuildinginfo/201')
  await here(page).getByText('重新加载').click()
  await expect.poll(() => title(page).innerText()).toBe('甲楼')
  const lines = (await here(page).locator('dl').allInnerTexts()).join('\n').split(/\s+/).join(' ')
  expect(lines).toBe('建筑地址 暂无 建筑面积 暂无 建筑高度 31.5m 楼上层数 0层 楼下层数 暂无 总占地面积 暂无 结构类型 钢筋混凝土（砼）结构 使用性质 暂无 建筑物类型 公共建筑 '
    + '消控室电话 暂无 消控室编号 暂无 报警主机及品牌编号 安盾A-1 华讯 是否危险源 否 是否重点单位 是 耐火等级 一级 火灾危险等级 暂无 投入使用年份 暂无')
})

it('a new building is created once and stands in the list', async () => {
  const page = await userPhone()
  await tab(page)
  await page.getByRole('button', { name: '右上角可切换为卡片' }).click()
  const created = watchRequests(page, '/base/create')
  await goto(page, 'addbuilding')
  const complete = here(page).getByRole('button', { name: '完成' })
  const [name, address] = [here(page).getByLabel('建筑名称'), here(page).getByLabel('地址')]
  await name.fill('一二三四五六七八九十一二三四五六')
  await complete.click()
  await says(page, '信息未填完整,请检查!')
  await address.fill('滨江市创新大道99号')
  await breath(page)
  await complete.click()
  await says(page, '建筑名称不超过15个汉字长度!')
  expect(created).toEqual([])

  const create = await holdUp(page, '/base/create')
  await name.fill('创新大厦C座')
  await breath(page)
  await refuse(page, '/build/list', '服务繁忙', 1)
  await complete.dblclick()
  await complete.click()
  create()
  await arrive(page, 'buildingMain')
  await says(page, '服务繁忙')
  expect(await rows(page).count()).toBe(10)
  await pullDown(page)
  expect(created).toEqual([{ name: '创新大厦C座', wholeAddress: '滨江市创新大道99号' }])
  await pullUp(page)
  await rows(page).filter({ hasText: '创新大厦C座' }).waitFor()
})

it.each([
  ['buildingcert/206', '/manage/sendVerify', '建筑物认证申请', '协助您进行认证'],
  ['handoverBuilding/206', '/manage/transfer', '建筑物管理权限移交申请', '协助您进行移交'],
])('%s files one application, however often it is tapped', async (path, call, heading, done) => {
  const page = await userPhone()
  await tab(page)
  await page.getByRole('button', { name: '右上角可切换为卡片' }).click()
  const sent = watchRequests(page, call)
  await goto(page, path)
  await here(page).getByText(heading).waitFor()
  await refuse(page, call, '暂时无法提交', 1)
  const submit = here(page).getByRole('button', { name: '确认提交申请' })
  await submit.click()
  await page.getByText('暂时无法提交').waitFor()
  await breath(page)
  await submit.dblclick()
  await here(page).getByText(done).waitFor()
  expect(sent).toEqual([{ bid: '206' }, { bid: '206' }])
  await here(page).getByRole('button', { name: '完成' }).click()
  await arrive(page, 'buildingMain')
})

it('the guarantee against fire is in force from a score of 60', async () => {
  const page = await userPhone()
  const cases: [score: string, badges: string[], current: string[]][] = [
    ['59', ['未守护'], ['评分低于60分，保障未生效']], ['60', ['守护中'], ['评分60分及以上，保障生效']], ['', [], []], ['-1', [], []],
  ]
  for (const [score, badges, current] of cases) {
    await goto(page, `fireSafeguard/201/${score}`)
    await expect.poll(() => here(page).locator('.score').innerText()).toMatch(new RegExp(`^${Number(score) > 0 ? score : '--'}\\s*分`))
    expect(await here(page).locator('.badge').evaluateAll(alts)).toEqual(badges)
    expect(await here(page).locator('figure:has(span) img').evaluateAll(alts)).toEqual(current)
  }

  await here(page).getByText('理赔流程').click()
  expect(await here(page).getByText('立即理赔').getAttribute('href')).toMatch(/^tel:\d/)
  await here(page).getByText('查看保障内容').click()
  await page.frameLocator('#framewin').getByText('火灾意外保障须知').waitFor()
  await page.goBack()
  await here(page).getByText('立即理赔').waitFor() // the tab is still the one chosen
})

it('the plan shows a building\'s guarantees and whom to call for more', async () => {
  const page = await userPhone()
  await goto(page, 'guardianPlan/203/59/')
  await here(page).getByText('平台功能保障').waitFor()
  expect(await here(page).locator('h2').innerText()).toBe('--')
  expect(await here(page).locator('.guarantee img').evaluateAll(alts)).toEqual(['未保障', '保障中'])
  await here(page).getByText('获取更多保障').click()
  await page.getByText('可联系客服').waitFor()
  await page.getByRole('button', { name: '确认' }).click()
  await here(page).getByText('火灾意外保障').click()
  await arrive(page, 'fireSafeguard/203/59')
})
