/*
 * Pins the exact wording of the report sentences by flattening each to plain text, and the wording
 * of job durations. The tables favour edge cases: missing figures, figures that come as texts, and
 * codes without a word.
 */
import { expect, it } from 'vitest'
import { DataMistiming, facility, faults, summary, water, work, type Sentence } from './sentences'

const text = (sentence: Sentence) => sentence.flat().join('')

// The slices cut out the part in question: the last seven pieces of the fault sentence hold the
// repair time and its comparison, and the first five of the pump sentence end at "处于".
it.each<[string, Sentence, string]>([
  ['the summary of a score report', summary('05', 'A座', { finishFinish: 2 }, { isScore: 0, avgCount: 92.5 }), '您管理的A座05月平均消防安全评分92.5,确认发生火警2起，维保0次。请继续加强消防安全管理。'],
  ['the summary without its facility file', summary('05', 'A座', { rateCount: 0 }), '您管理的A座05月平均消防设施完好率0%,确认发生火警0起，维保0次。请继续加强消防安全管理。'],
  ['no invented rate', summary('05', 'A座', {}), '您管理的A座05月平均消防设施完好率--%,确认发生火警0起，维保0次。请继续加强消防安全管理。'],
  ['an unknown comparison', facility('05', 'A座', { isScore: '0', judge: 3 }), '05月A座消防安全评分最高0，最低0，平均0,平均消防安全评分未知上月。'],
  ['slower repairs', faults('05', 'A座', { currentAvgDuration: 90, prevAvgDuration: '30' }).slice(-7), '，平均维修时间1.50小时,平均维修时间高于上月（1小时）'],
  ['quicker repairs', faults('05', 'A座', { currentAvgDuration: 20, prevAvgDuration: 50 }).slice(-7), '，平均维修时间0.33小时,平均维修时间低于上月（0.5小时）'],
  ['pumps', water('05', 'A座', { statusCount: 90, startCount: 3 }, 6), '05月A座共6台水泵,累计处于手动状态共1.50小时、月启泵次数3次。压力异常点位0个。'],
  ['no pumps', water('05', 'A座', {}, 0).slice(0, 5), '05月A座水泵处于'],
  ['a sum of numbers, even if they come as texts', work('05', '云', { faultCount: '3', fireCount: 4 }).slice(-2), '处理火警及故障7起次。'],
])('says %s', (_, sentence, expected) => expect(text(sentence)).toBe(expected))

// An end before the start and a missing end both give an empty text. The case of one day and five
// seconds shows that empty units in between are left out.
it.each([
  ['2019-05-03 09:00:00', '2019-05-03 11:30:05', '2时30分5秒'], ['2019-05-03 09:00:00', '2019-05-04 09:00:00', '1天'], ['2019-05-03 09:00:00', '2019-05-04 09:00:05', '1天5秒'],
  ['2019-05-03 09:00:00', '2019-05-03 08:00:00', ''], ['2019-05-03 09:00:00', undefined, ''],
])('a job from %s to %s took "%s"', (start, end, expected) => expect(DataMistiming(start, end)).toBe(expected))
