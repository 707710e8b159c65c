import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'

/** Class names outlive minifying. */
const EDITOR_CODE = /ql-editor/
const RICH_TEXT_CODE = /ql-editor|wq-rich-text/

/** The scripts that a page has loaded once it shows `selector` and has come to rest. */
const scriptsOf = (device: Device, route: string, selector: string) =>
  device.inFreshPage(1, async (page) => {
    const scripts = new Set<string>()
    page.on('request', (request) => /^file:.*\.js$/.test(request.url()) && scripts.add(request.url()))
    await page.goto(pageUrl('quorixMobile', `/nativeload/${route}`))
    await page.locator(selector).first().waitFor()
    await page.waitForLoadState('networkidle')
    return [...scripts].map((url) => readFileSync(fileURLToPath(url), 'utf8'))
  })

export default async function measureEditorCode(device: Device): Promise<Figure[]> {
  const plain = await scriptsOf(device, 'businessAdd/menu-seal/2', '.wq-field')
  const reading = await scriptsOf(device, 'businessdetails/bulletin/bulletin-1', '.wq-rich-text')
  const writing = await scriptsOf(device, 'businessAdd/menu-bulletin/2', '.ql-editor')

  function figure(name: string, scripts: string[], code: RegExp): Figure {
    const count = (loaded: string[]) => [loaded.filter((script) => code.test(script)).length]
    return { name, ours: count(scripts), against: count(writing), goal: 0 }
  }
  return [
    figure('Scripts with rich-text code: a form without / with it', plain, RICH_TEXT_CODE),
    figure('Scripts with the editor: reading / writing', reading, EDITOR_CODE),
  ]
}
