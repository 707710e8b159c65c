// Simulates a host outside the platform. It offers the videos of data/video/, and a small page that other
// pages embed in a frame.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { defineService } from '../service'

const FOLDER = join(import.meta.dirname, '../../data/video')

const TYPES: Record<string, string | undefined> = { m3u8: 'application/vnd.apple.mpegurl', vtt: 'text/vtt' }

const hoursPage = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>服务时间</title>
<style>
  body { margin: 0; font: 14px sans-serif; background: #f2f7f4 }
  h1 { margin: 0; padding: 12px 14px; color: #fff; background: #2a7d5a; font-size: 15px }
  p { display: flex; justify-content: space-between; margin: 12px 14px }
</style>
<h1>安泰维保 · 服务时间</h1>
<p>周一至周五<b>08:00 – 20:00</b></p>
<p>周末及节假日<b>09:00 – 17:00</b></p>
<p>紧急抢修<b>全天</b></p>`

/**
 * Returns a file or the requested part of it. Browsers can only seek in a video if the server supports such
 * parts.
 */
function rangeResponse(bytes: Uint8Array<ArrayBuffer>, type: string, range = '') {
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes' }
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  if (!from) return new Response(bytes, { headers })
  const last = Math.min(to ? Number(to) : Infinity, bytes.length - 1)
  return new Response(bytes.slice(Number(from), last + 1), {
    status: 206,
    headers: { ...headers, 'Content-Range': `bytes ${from}-${last}/${bytes.length}` },
  })
}

export default defineService('foreign', (app) => {
  app.get('/pages/hours', (c) => c.html(hoursPage))

  app.get('/video/:name', async (c) => {
    const [name, ending = ''] = /^\w+\.(\w+)$/.exec(c.req.param('name')) ?? []
    const file = name && (await readFile(join(FOLDER, name)).catch(() => undefined))
    if (!file) return c.text('No such file', 404)
    return rangeResponse(new Uint8Array(file), TYPES[ending] ?? 'video/mp4', c.req.header('Range'))
  })
})
