// Finds out how much code for a certain feature a page has loaded.
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Device } from './device'
import { pageUrl } from './pages'
import { isScript, watchRest } from './waves'

/** Texts by which code for charts can be found in a script. Minifying does not change them. */
export const CHART_CODE = /_echarts_instance_|图表加载中/

export const readScripts = (urls: Iterable<string>) =>
  Array.from(urls, (url) => readFileSync(fileURLToPath(url)))

/**
 * Opens a route, waits until the element `drawn` is displayed and the page is idle, and returns all scripts
 * that the page has loaded.
 */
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

/** Returns the total size in kB of those scripts that contain one of the texts in `marks`. */
export const kilobytes = (scripts: Buffer[], marks: RegExp) =>
  scripts.filter((script) => marks.test(script.toString())).reduce((sum, { length }) => sum + length, 0) /
  1000
