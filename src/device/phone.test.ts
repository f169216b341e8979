// The phone's own way, with the real plugins; only what lies behind their bridge is played.
import { expect, test, vi } from 'vitest'

const native = vi.hoisted(() => {
  const native = vi.fn()
  const PluginHeaders = [['CapacitorBarcodeScanner', 'scanBarcode'], ['Camera', 'getPhoto']].map(([name, method]) => ({ name, methods: [{ name: method, rtype: 'promise' }] }))
  Object.assign(window, { androidBridge: {}, Capacitor: { isNativePlatform: () => true, getPlatform: () => 'android', PluginHeaders, nativePromise: native } })
  return native
})
import { camera } from './camera'
import { scanner } from './scanner'

const scan = () => scanner.scan(new AbortController().signal).then(text => ({ text }), words => ({ words }))
test.each([
  ['a code', () => Promise.resolve({ ScanResult: 'https://a.b/?id=7' }), { text: 'https://a.b/?id=7' }],
  ['closed', () => Promise.reject({ code: 'OS-PLUG-BARC-0006', message: 'Couldn’t scan.' }), { text: undefined }],
  ['no right to the camera', () => Promise.reject({ code: 'OS-PLUG-BARC-0007', message: 'Couldn’t scan.' }), { words: '无法使用相机，请在手机的设置中允许' }],
  ['broken', () => Promise.reject({ code: 'OS-PLUG-BARC-0004', message: 'Error' }), { words: 'Error' }],
])('the scanner: %s', async (_, answer, outcome) => {
  native.mockImplementationOnce(answer)
  expect(await scan()).toEqual(outcome)
})

test('a picture comes from where it lies on the phone; without one there is none', async () => {
  vi.stubGlobal('fetch', async (path: string) => new Response(path))
  native.mockResolvedValueOnce({ webPath: 'https://localhost/_capacitor_file_/photo.jpg' })
  expect(await (await camera.picture('album'))?.text()).toBe('https://localhost/_capacitor_file_/photo.jpg')
  native.mockRejectedValueOnce(new Error('User cancelled photos app'))
  expect(await camera.picture('camera')).toBeUndefined()
  expect(native.mock.calls.slice(-2).map(([, , { source }]) => source)).toEqual(['PHOTOS', 'CAMERA'])
})
