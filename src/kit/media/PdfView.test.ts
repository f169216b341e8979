import { expect, it, vi } from 'vitest'
import { h, reactive } from 'vue'
import { mounted, settled } from '../../../test/mounted'
import PdfView from './PdfView.vue'

const opened = vi.hoisted(() => new Map<string, { resolve: (pages: object[]) => void, reject: (why: Error) => void }>())
vi.mock('./pdf', () => ({
  openPdf: ({ url }: { url: string }) => new Promise((resolve, reject) => opened.set(url, { resolve, reject })),
}))
vi.mock('./PdfPage.vue', () => ({ default: { props: ['page'], template: '', render(this: { page: { pageNumber: string } }) { return this.page.pageNumber } } }))

it('shows the pages of its present document only, or that it has failed', async () => {
  const props = reactive({ pdfurl: 'a' })
  const { box } = mounted(() => h(PdfView, props))
  await settled()
  props.pdfurl = 'b'
  await settled()
  opened.get('b')!.resolve([{ pageNumber: 'b1' }, { pageNumber: 'b2' }])
  opened.get('a')!.resolve([{ pageNumber: 'a1' }])
  await settled()
  expect(box.textContent).toBe('b1b2')
  props.pdfurl = 'c'
  await settled()
  opened.get('c')!.reject(new Error('no document'))
  await settled()
  expect(box.textContent).toContain('操作异常，请稍后再试！')
  box.querySelector('button')!.click()
  await settled()
  opened.get('c')!.resolve([{ pageNumber: 'c1' }])
  await settled()
  expect(box.textContent).toBe('c1')
})
