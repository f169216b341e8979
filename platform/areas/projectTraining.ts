// Trainings of a device project's customer, and the page on which people check in. That page needs no login: whoever has the
// code may come, so a training's id can't be guessed.
import { randomBytes } from 'node:crypto'
import * as api from '../../src/areas/projects/training/api.ts'
import type { Id } from '../../src/core/request.ts'
import { AGAIN, madeOnce } from '../again.ts'
import { answer, paged, refuse, Said, type Who } from '../answer.ts'
import { escaped, framed, webPage } from '../framed.ts'
import { same } from '../ids.ts'
import { daysAgo, now } from '../time.ts'
import { ownProject, projects, projectsOf, type Project } from './projectStock.ts'

interface Training extends api.Training {
  trainingId: string
  people: api.CheckIn[]
  /** Who finished it, and when. */
  by?: number
  /**
   * Set together with `by` when someone finishes the training. The sample ones have neither, so
   * finishing one that has ended is refused there.
   */
  at?: number
}
/** Of each project, by its id, newest first. */
const trainings = new Map<number, Training[]>()
/**
 * A project without trainings has no entry in the map, and callers get an empty list for it.
 */
const of = ({ pcid }: Project) => trainings.get(pcid) ?? []

function create({ pcid, name, code }: Project, more: Partial<Training>) {
  // Twelve random bytes make an id of 16 characters that fit into a URL unescaped. `more` comes
  // last and may replace the defaults; an `endTime` of '' or null both mean that the training is
  // still open.
  const training: Training = { trainingId: randomBytes(12).toString('base64url'), projectId: pcid, projectName: name, projectCode: code, people: [], endTime: '', ...more }
  trainings.set(pcid, [training, ...trainings.get(pcid) ?? []])
  return training
}

const names = ['周建国', '吴晓梅', '郑志强', '王丽', '冯涛', '陈静', '褚卫东']
const duties = ['安保主管', '消控室值班员', '工程部经理', '物业管家']
for (const [i, project] of projects.slice(0, 4).entries()) {
  // The first project gets 10 trainings, the next three 0, 1 and 2. `left--` is tested before it
  // counts down, so the body sees 9 to 0: the oldest is made first and `create` puts each later
  // one in front.
  for (let left = i ? i - 1 : 10; left--;) {
    // The training made last, with `left` at 0, stays open. The one with `left` at 1 has 21
    // people, others `left % 4 * 3`, so 9 for 7. Seven names reach 21 by a suffix: n = 8 gives
    // 吴晓梅二.
    create(project, {
      createTime: daysAgo(left * 9 + 1, '14:00:00'), endTime: left ? daysAgo(left * 9 + 1, '16:20:00') : null,
      trainingVenue: ['一楼会议室', '消防控制室', '三楼多功能厅'][left % 3]!, speaker: ['李敏', '张伟'][left % 2]!,
      trainingContent: '消防物联网平台、手机app的操作与使用', remark: '本项目自培训日起正式开通正常使用',
      people: Array.from({ length: left === 1 ? 21 : left % 4 * 3 }, (_, n) => ({
        userName: `${names[n % 7]}${n < 7 ? '' : '二三'[Math.floor(n / 7) - 1]}`, userDuty: duties[n % 4]!, userPhone: `1390000${1200 + n}`,
      })),
    })
  }
}

answer(api.trainingProjects, ({ search, ...query }, who) => paged(projectsOf(who, search).map(({ pcid, name, code }) => ({ projectId: pcid, projectName: name, projectCode: code })), query))

/**
 * Fields set to undefined don't appear in JSON. This keeps the people, whom `checkIns` gives in
 * pages, and the notes on who finished out of the answers.
 */
const row = (training: Training) => ({ ...training, people: undefined, by: undefined, at: undefined })
answer(api.trainings, ({ projectId, ...query }, who) => paged(of(ownProject(projectId, who)).map(row), query))

answer(api.addTraining, (sent, who) => {
  const { trainingVenue, trainingContent, remark, speaker, projectId } = sent
  if (!trainingVenue) refuse('请填写培训地点')
  const project = ownProject(projectId, who)
  // Just the open trainings are handed to `madeOnce`, so one that has ended plays no part when the
  // same details are entered again.
  const open = of(project).filter(({ endTime }) => !endTime)
  madeOnce(open, sent, who, () => create(project, { trainingVenue, trainingContent, remark, speaker, createTime: now() }))
})

function find(projectId: Id, trainingId: Id, who: Who) {
  const project = ownProject(projectId, who)
  return of(project).find(training => same(training.trainingId, trainingId)) ?? refuse('该培训不存在！')
}
// The path has no id in it. The page reads `trainingId` from the query, so whoever draws the code
// must append it.
answer(api.trainingDetail, ({ projectId, trainingId }, who) => ({ ...row(find(projectId, trainingId, who)), signPath: `${who.origin}/trainingCheckIn` }))
answer(api.finishTraining, ({ projectId, trainingId, path }, who) => {
  const training = find(projectId, trainingId, who)
  if (!path) refuse('请先签名')
  // The person who finished it may repeat the call within `AGAIN` and gets the same empty answer
  // as before, and the end time stays. Anyone else, or a later call, is refused.
  if (training.endTime) return training.by === who.person.userid && Date.now() - training.at! < AGAIN ? undefined : refuse('该培训已经结束！')
  Object.assign(training, { endTime: now(), by: who.person.userid, at: Date.now() })
})
answer(api.deleteTraining, ({ projectId, trainingId }, who) => {
  const training = find(projectId, trainingId, who)
  if (training.endTime) refuse('该培训已经结束，不能删除！')
  // The map's keys are numbers, and a string would miss the entry, hence `Number`. `find` gives
  // the very object in the list, so comparing by identity removes exactly that one.
  trainings.set(Number(training.projectId), of(ownProject(projectId, who)).filter(other => other !== training))
  return new Said('删除成功')
})
// No project is sent here, so the search runs over the trainings of all the team's projects.
answer(api.checkIns, ({ trainingId, ...query }, who) => {
  const training = projectsOf(who).flatMap(of).find(training => same(training.trainingId, trainingId)) ?? refuse('该培训不存在！')
  return paged(training.people, query)
})

// The page behind the code

const fields: [name: keyof api.CheckIn, label: string, kind: string][] = [['userName', '姓名', 'text'], ['userDuty', '职务', 'text'], ['userPhone', '联系方式', 'tel']]
const style = `<style>
label { display: block; margin: 16px 0 } input { display: block; box-sizing: border-box; width: 100%; height: 48px; padding: 0 12px; font: inherit; border: 1px solid #a4acb4; border-radius: 6px }
button { width: 100%; height: 50px; color: #fff; font: inherit; background: #2088ec; border: 0; border-radius: 6px } .wrong { color: #d92d20 }
</style>`

// GET shows the form and POST records a person. The checks for an unknown or ended training come
// first for both, so a form opened before the end can't add anyone afterwards.
framed.on(['GET', 'POST'], '/trainingCheckIn', async (context) => {
  const say = (title: string, words: string) => context.html(webPage('培训签到', `<h1>${title}</h1><p>${words}</p>`))
  const training = [...trainings.values()].flat().find(({ trainingId }) => trainingId === context.req.query('trainingId'))
  if (!training) return say('没有找到该培训', '请重新扫描二维码。')
  if (training.endTime) return say('培训已结束', '不能再签到。')
  // A GET has no body: every field becomes '', the check for name and number fails, and the empty
  // form is shown.
  const typed: Record<string, unknown> = context.req.method === 'POST' ? await context.req.parseBody() : {}
  // Cut to the same 40 characters that the inputs allow, since a request need not come from the
  // form. Longer text is shortened, not refused.
  const person = Object.fromEntries(fields.map(([name]) => [name, String(typed[name] ?? '').trim().slice(0, 40)])) as Required<api.CheckIn>
  if (person.userName && person.userPhone) {
    // Colleagues may give the same number
    const known = training.people.some(({ userName, userPhone }) => userName === person.userName && userPhone === person.userPhone)
    // The same name with the same number is greeted again but not listed twice; the duty given
    // first stays.
    if (!known) training.people.push(person)
    return say('签到成功', `${escaped(person.userName)}，欢迎参加培训。`)
  }
  // What was typed goes back into the form, so a missing field doesn't cost the others. It is
  // escaped because it lands inside an attribute.
  const inputs = fields.map(([name, label, kind]) =>
    `<label>${label}<input name="${name}" type="${kind}" maxlength="40" value="${escaped(person[name])}"></label>`)
  // The form has no action, so it posts to the page's own address and the `trainingId` in the
  // query is kept. A POST gets this far just when name or number is missing, hence the red line.
  return context.html(webPage('培训签到', `
<h1>培训签到</h1><p>${escaped(training.projectName)}<br>${escaped(training.trainingVenue)}</p>
${context.req.method === 'POST' ? '<p class="wrong">请填写姓名和联系方式</p>' : ''}
<form method="post">${inputs.join('')}<button>签到</button></form>`, style))
})
