// The platform's own web pages, which the application shows in frames.
import { Hono } from 'hono'

export const framed = new Hono()

/** What somebody typed, or the platform's own records, as text in a page. */
export const escaped = (text: unknown) => String(text ?? '').replace(/[&<>"']/g, letter => `&#${letter.charCodeAt(0)};`)

/** A plain page as a phone shows it. `head` and `body` are ours, never what somebody sent. */
export const webPage = (title: string, body: string, head = '') => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>${title}</title>
<style>
body { margin: 0; padding: 16px; color: #1f2933; font: 17px/1.6 -apple-system, Roboto, "PingFang SC", "Noto Sans CJK SC", sans-serif; overflow-wrap: anywhere }
h1 { margin: 0 0 12px; font-size: 20px } h2 { margin: 24px 0 4px; font-size: 17px } p, li { color: #546472 } ol { padding-left: 24px }
</style>
${head}
<body>${body}</body>
</html>`
