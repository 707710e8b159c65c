// How much code of one subject a page has loaded.
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Device } from './device'
import { pageUrl } from './pages'
import { isScript, watchRest } from './waves'

/** Texts that outlive minifying. */
export const CHART_CODE = /_echarts_instance_|图表加载中/

export const readScripts = (urls: Iterable<string>) =>
  Array.from(urls, (url) => readFileSync(fileURLToPath(url)))

/** Of a route, once what `drawn` selects is there and the page has come to rest. */
export const scriptsOf = (device: Device, route: string, drawn: string, module = 'quorixMobile') =>
  device.inFreshPage(1, async (page) => {
    const scripts = new Set<string>()
    page.on('request', (request) => isScript(request) && scripts.add(request.url()))
    const rest = watchRest(page)
    await page.goto(pageUrl(module, route))
    await page.locator(drawn).first().waitFor()
    await rest()
    return readScripts(scripts)
  })

export const kilobytes = (scripts: Buffer[], marks: RegExp) =>
  scripts.filter((script) => marks.test(script.toString())).reduce((sum, { length }) => sum + length, 0) /
  1000
