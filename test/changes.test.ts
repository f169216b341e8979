// What one page changes, every page shows, and loads once for it.
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { ask, breath, cameraPhone, chooseTeam, go, here, hold, holdUp, lose, rows, says, settled, sheet, tab, tap, useBrowser, userPhone, watchRequests } from './browser.ts'

useBrowser()

const field = (page: Page, name: string) => here(page).getByPlaceholder(name)
const shows = (words: string) => (page: Page) => here(page).getByText(words).first().waitFor()
const agree = (page: Page) => page.locator('.van-dialog:visible').getByRole('button', { name: '确认' }).click()
const count = (number: number) => (page: Page) => expect.poll(() => rows(page).count()).toBe(number)

interface Write {
  what: string
  /** The page is left before the answer, or the answer gets lost. */
  way: 'late' | 'lost'
  /** The page that shows it. */
  on: string
  /** All that comes before the last tap. */
  until: (page: Page) => Promise<unknown>
  tap: string | ((page: Page) => Promise<unknown>)
  path: string
  read: string
  shown: (page: Page) => Promise<unknown>
  /** How many pages lead back. */
  back?: number
}
const writes: Write[] = [{
  what: 'a changed price', way: 'lost', on: '/secondDecoration/quoteSettings/202/B座', path: '/offer/update', read: '/offer/list', tap: page => page.keyboard.press('Enter'), back: 0, shown: shows('7654'),
  async until(page) {
    await here(page).locator('.price-row').first().click()
    await page.getByRole('dialog').locator('input').fill('7654')
  },
}, {
  what: 'a recipient, taken out', way: 'lost', on: '/secondDecoration/noticememberList', path: '/deleteNotifiesList', read: '/getNotifiesUsers', tap: agree, back: 0, shown: count(1),
  async until(page) {
    await count(2)(page)
    await rows(page).first().getByRole('button').click()
  },
}, {
  what: 'a patrol point', way: 'late', on: '/inspection/positionlist/201', path: '/point/bind', read: '/inspection/point/list', tap: '保存', shown: shows('新的位置'),
  async until(page) {
    await here(page).locator('.point').first().click()
    await tap(page, '编辑')
    await field(page, '请输入具体位置').fill('新的位置')
  },
}, {
  what: 'an account of the register', way: 'late', on: '/inspection/settings/202', path: '/bindingAccount', read: '/build/account', tap: '绑定', shown: shows('keji-1'),
  async until(page) {
    await here(page).getByText('未绑定').click()
    await field(page, '户籍化帐号').fill('keji-1')
    await field(page, '密码').fill('demo1234')
  },
}, {
  what: 'a deleted patrol record', way: 'lost', on: '/inspection/inspectiondetail/201/A座', path: '/record/day/delete', read: '/record/day/list', tap: agree,
  shown: page => here(page).locator('.task', { hasText: '已巡检' }).first().waitFor(),
  async until(page) {
    await here(page).locator('.task', { hasText: '已巡检' }).first().click()
    await tap(page, '操作')
    await sheet(page).filter({ hasText: '删除' }).click()
  },
}, {
  what: 'a circuit', way: 'lost', on: '/electricalbox/electricalboxlinelist/201/201-2001/A座', path: '/point/update', read: '/electricBox/point/list', tap: '确定', back: 0, shown: shows('新的线路'),
  async until(page) {
    await here(page).locator('.circuit').nth(2).getByRole('button', { name: '编辑线路' }).click()
    await page.getByPlaceholder('请输入线路名称').fill('新的线路')
  },
}, {
  what: 'a deleted unit', way: 'lost', on: '/ninesmallunit/ninesmallBuilding', path: '/deleteUnit', read: '/getNineSmallUnitList', tap: agree,
  shown: page => rows(page).filter({ hasText: '好味小吃' }).waitFor({ state: 'detached' }),
  async until(page) {
    await rows(page).filter({ hasText: '好味小吃' }).click()
    await tap(page, '删除')
  },
}, {
  what: 'an ignored fault', way: 'lost', on: '/fault/faultList/203', path: '/flow/ignore', read: '/process/list', tap: '忽略故障', shown: page => expect.poll(() => rows(page).count()).toBeLessThan(10),
  async until(page) {
    await rows(page).first().click()
    await tap(page, '立即处理')
  },
}, {
  what: 'fires, decided together', way: 'lost', on: '/fire/fireinfo/201', path: '/batchDistort', read: '/list/processed', tap: '确认误报', back: 0, shown: async (page) => {
    await expect.poll(() => here(page).locator('[aria-pressed=true]').count()).toBe(0)
  },
  until: page => hold(page, 0),
}, {
  what: 'a rating', way: 'lost', on: '/maintainList/211', path: '/evaluate/submit', read: '/maintenance/report/log', tap: '确定', back: 2,
  shown: page => here(page).locator('.job').filter({ visible: true }).first().getByRole('img', { name: '4星' }).waitFor(),
  async until(page) {
    await here(page).locator('.job').filter({ visible: true }).first().click()
    await tab(page, '评价')
    await tap(page, '立即评价')
    await here(page).getByRole('button', { name: '4星' }).click()
  },
}, {
  what: 'a job of intelligent maintenance, ended', way: 'lost', on: '/maintenance/maintenancelist', path: '/endIM', read: '/intellectWb/building/list',
  tap: page => page.getByRole('dialog').getByRole('button', { name: '结束维保', exact: true }).click(),
  shown: page => here(page).locator('.maintained', { hasText: '高新区科技孵化园' }).getByText('正常').waitFor(),
  async until(page) {
    await here(page).locator('.maintained', { hasText: '高新区科技孵化园' }).click()
    await tap(page, '结束维保')
  },
}, {
  what: 'points of a camera', way: 'lost', on: '/intelligenceVideo/intelligenceVideoChild/201/A座', path: '/point/bindings', read: '/getRelatedPoints', tap: '完成',
  shown: page => expect.poll(() => here(page).locator('.front').count()).toBe(4),
  async until(page) {
    await rows(page).first().click()
    await tab(page, '关联点位')
    await here(page).locator('.front').nth(2).waitFor()
    await tap(page, '关联新点位')
    await rows(page).first().click()
  },
}, {
  what: 'an extinguisher', way: 'late', on: '/extinguisher/extinguisherhome', path: '/extinguisher/edit', read: '/extinguisher/detail', tap: '保存', shown: shows('西门岗亭'),
  async until(page) {
    await here(page).locator('.building').first().click()
    await here(page).locator('.device').nth(2).click()
    await tap(page, '编辑')
    await here(page).getByLabel('所在位置').fill('西门岗亭')
  },
}, {
  what: 'a building', way: 'lost', on: '/menu/buildings/buildingMain', path: '/building/base/create', read: '/build/list', tap: '完成', shown: count(3),
  async until(page) {
    await tap(page, /右上角可切换为卡片/)
    await chooseTeam(page, '市第三人民医院保卫科')
    await count(2)(page)
    await go(page, '/menu/buildings/addbuilding')
    await here(page).getByLabel('建筑名称').fill('康复中心')
    await here(page).getByLabel('地址').fill('滨江市创新大道9号')
  },
}, {
  what: 'a monitoring point', way: 'lost', on: '/menu/buildings/guardPointManager?bid=201', path: '/point/base/editApp', read: '/base/appstatus', tap: '保存', back: 2, shown: shows('有6个待补全点位'),
  async until(page) {
    await tap(page, '查看详情')
    await here(page).getByText('通用点位').first().click()
    await tap(page, '编辑')
    await here(page).getByText('所属消防系统').click()
    await page.getByText('消防联动控制系统').click()
    await tap(page, '确认')
  },
}, {
  what: 'who works on a building', way: 'lost', on: '/menu/buildings/certificationbuilding/201', path: '/assist/remove', read: '/allOrgs', tap: agree, back: 0, shown: shows('共3人'),
  async until(page) {
    await tap(page, '团队管理')
    await here(page).getByText('共4人').click()
    await rows(page).last().click()
    await sheet(page).filter({ hasText: '移除该人员' }).click()
  },
}, {
  what: 'a role in a team', way: 'lost', on: '/menu/mine/teamper?orgSign=100003', path: '/setManager', read: '/orgsign/base', tap: '设置为管理员', back: 0, shown: shows('管理员'),
  async until(page) {
    await rows(page).filter({ hasText: '黄敏' }).click()
    await shows('13800000008')(page)
    await tap(page, '更多')
  },
}, {
  what: 'the apps of the home page', way: 'lost', on: '/menu/home/homeMain', path: '/modify/app', read: '/applist', tap: '完成',
  shown: page => expect.poll(() => here(page).locator('.apps button').count()).toBe(7),
  async until(page) {
    await here(page).getByText('更多').first().click()
    await tap(page, '编辑')
    await here(page).locator('.cell button').first().click()
  },
}]

it.each(writes.map(write => [`${write.what}, ${write.way}`, write] as const))('%s', async (_, { way, on, until, tap: last, path, read, shown, back = 1 }) => {
  const page = await cameraPhone()
  await go(page, on)
  await until(page)
  await breath(page)
  const goOn = way === 'late' ? await holdUp(page, path) : undefined
  if (!goOn) await lose(page, path)
  const reads = watchRequests(page, read)
  if (typeof last === 'string') await tap(page, last)
  else await last(page)
  if (!goOn) await says(page, '服务连接出错')
  await breath(page)
  for (let pages = back; pages; pages--) {
    await page.goBack()
    await settled(page)
    await breath(page)
  }
  if (goOn) reads.length = 0
  goOn?.()
  await shown(page)
  await breath(page)
  expect(reads.length).toBeGreaterThan(0)
  expect(reads).toHaveLength(new Set(reads.map(query => JSON.stringify({ ...query, randomtime: '' }))).size) // one load each
})

it('a colleague has ended the training: who is refused sees it', async () => {
  const page = await userPhone()
  await go(page, '/projectTrain/projectTrainSearch')
  await rows(page).filter({ hasText: 'A座消防物联网改造' }).click()
  await here(page).locator('.training').first().click()
  await here(page).getByText('查看二维码').waitFor()
  const [, projectId, trainingId] = /projectTrainDetail.([^/]+).([^/]+)/.exec(page.url())!
  await ask(page, '/platform/ganged/training/finish', { projectId, trainingId, path: '/signature.png' })
  await tap(page, '删除')
  await breath(page)
  await agree(page)
  await says(page, '该培训已经结束，不能删除！')
  await here(page).getByText('查看二维码').waitFor({ state: 'detached' })
  expect(await here(page).getByText(/^(删除|培训完成)$/).count()).toBe(0)
})
