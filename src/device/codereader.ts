// Reads codes in a worker of its own: the page's content policy allows it no WebAssembly.
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'

prepareZXingModule({ overrides: { locateFile: () => wasm } })
/** Answers each picture at its own port: the text, an empty one without a code, or null when the reader itself didn't arrive. */
addEventListener('message', async ({ data, ports: [port] }: MessageEvent<ImageData>) => {
  const codes = await readBarcodes(data, { formats: ['QRCode', 'PDF417'], maxNumberOfSymbols: 1, tryHarder: true }).catch(() => null)
  port!.postMessage(codes && (codes[0]?.text ?? ''), [])
})
