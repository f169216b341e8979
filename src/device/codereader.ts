// Reads codes in a worker of its own: the page's content policy allows it no WebAssembly.
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'

prepareZXingModule({ overrides: { locateFile: () => wasm } })
addEventListener('message', async ({ data }: MessageEvent<ImageData>) => {
  const codes = await readBarcodes(data, { formats: ['QRCode', 'PDF417'], maxNumberOfSymbols: 1, tryHarder: true }).catch(() => [])
  postMessage(codes[0]?.text ?? '')
})
