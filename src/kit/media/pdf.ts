// The PDF renderer, loaded with the first document. It only draws: scripts in a document never run.
import { getDocument, PDFWorker } from 'pdfjs-dist/legacy/build/pdf.mjs'

/** Where the build puts the character maps, which Chinese texts need, and the decoders of rare pictures. */
const files = new URL(import.meta.env.DEV ? 'node_modules/pdfjs-dist/' : 'pdf/', document.baseURI)

/** The pages of a document in their order, without those that can't be read. They last until `end`. */
export async function openPdf(source: { url: string } | { data: Uint8Array }, end: AbortSignal) {
  const port = new Worker(new URL('pdfjs-dist/legacy/build/pdf.worker.mjs', import.meta.url), { type: 'module' })
  const task = getDocument({ ...source, worker: PDFWorker.create({ port }), cMapUrl: `${files}cmaps/`, cMapPacked: true, wasmUrl: `${files}wasm/` })
  end.addEventListener('abort', () => task.destroy().finally(() => port.terminate()))
  const document = await task.promise
  const pages = await Promise.allSettled(Array.from({ length: document.numPages }, (_, index) => document.getPage(index + 1)))
  return pages.flatMap(page => page.status === 'fulfilled' ? page.value : [])
}
