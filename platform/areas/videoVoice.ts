// Spoken requests. Nothing is recognised here: recordings are answered with the suggestions, one after another.
import { analyzeText, suggestions, uploadVoice } from '../../src/areas/video/voice/api.ts'
import { answer, refuse } from '../answer.ts'

const sentences = [['查看今天的火警', 'fire'], ['打开3层的监控画面', ''], ['本月有多少故障未处理', 'fault'], ['哪些灭火器快到期了', 'extinguisher']] as const
let turn = 0
answer(suggestions, () => ({ list: sentences.map(([text]) => ({ text })) }))
answer(uploadVoice, (form) => {
  const file = form.get('file')
  if (!(file instanceof Blob) || !file.size) refuse('录音为空！')
  const [text, areaCode] = sentences[turn++ % sentences.length]!
  return { text, areaCode }
})
answer(analyzeText, ({ text }) => ({ areaCode: sentences.find(([sentence]) => sentence === text.trim())?.[1] ?? '' }))
