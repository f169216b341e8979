import { expect, it } from 'vitest'
import { mounted, settled } from '../../../test/mounted'
import Guide from './Guide.vue'

it('shows its pictures one after the other, until the last one has been tapped', async () => {
  const pictures = ['one', 'two'].map(name => ({ name, label: name }))
  const { box, leave } = mounted(Guide, { mark: 'seen', seen: 'no', pictures })
  const label = () => box.querySelector('img')?.alt
  async function tap() {
    box.querySelector('button')!.click()
    await settled()
  }
  await tap()
  await tap() // the second of a double tap
  expect([label(), localStorage.getItem('seen')]).toEqual(['two', null])
  await new Promise(resolve => setTimeout(resolve, 400))
  await tap()
  expect([label(), localStorage.getItem('seen')]).toEqual([undefined, 'no'])
  leave()

  expect(mounted(Guide, { mark: 'seen', pictures }).box.querySelector('img')).toBeNull()
})
