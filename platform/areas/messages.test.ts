// @vitest-environment node
import { expect, it } from 'vitest'
import { end, jobOf } from './maintenanceIntelligent.ts'
import { countTold } from './messages.ts'
import './maintenanceClassic.ts'

const told = () => countTold(202, '2026', '9999')

it('what was sent stays counted when a job ends', () => {
  const before = told()
  end(jobOf(202)!)
  expect(told()).toBe(before + 1)
})
