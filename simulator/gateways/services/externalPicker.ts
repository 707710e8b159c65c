// Simulates a supplier's own page, on which the user selects one of the supplier's devices. The page has
// another origin than the platform.
import { externalDevices } from '../../data/externalDevices'
import { defineService } from '../service'

const row = ({ businessId, businessName }: (typeof externalDevices)[number]) =>
  `<button data-id="${businessId}">${businessName}</button>`

const page = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>设备台账</title>
<style>
  body { margin: 0; font: 15px sans-serif; background: #f2f7f4 }
  h1 { margin: 0; padding: 16px; color: #fff; background: #2a7d5a; font-size: 16px }
  button { display: block; width: 100%; margin-top: 1px; padding: 16px; border: 0; background: #fff; font: inherit; text-align: left }
</style>
<h1>安泰维保 · 设备台账</h1>
${externalDevices.map(row).join('')}
<script>
  onclick = ({ target }) =>
    target.dataset.id && parent.postMessage({ businessId: target.dataset.id, businessName: target.textContent }, '*')
</script>`

export default defineService('foreign', (app) => {
  app.get('/picker/devices/:token?', (c) => c.html(page))
})
