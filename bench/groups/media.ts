import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { pageUrl } from '../buildPages'
import type { Device } from '../device'
import type { Figure } from '../figures'

/** Texts that outlive minifying, a page that has the thing, and what it draws once the code is there. */
const SUBJECTS = [
  {
    name: 'chart',
    marks: /_echarts_instance_|图表加载中/,
    styleId: 'style-equipment-board',
    drawn: 'canvas',
  },
  {
    name: 'video',
    marks: /hlsManifestParsed|退出全屏/,
    styleId: 'style-equipment-guide',
    drawn: 'video[src]',
  },
  {
    name: 'map',
    marks: /GeolocationControl|地名关键字/,
    styleId: 'style-equipment-guide',
    drawn: '.map-box',
  },
]

const scriptsOf = (device: Device, styleId: string, drawn: string) =>
  device.inFreshPage(1, async (page) => {
    const scripts = new Set<string>()
    page.on('request', (request) => /^file:.*\.js$/.test(request.url()) && scripts.add(request.url()))
    await page.goto(pageUrl('quorixMobile', `/style/page/${styleId}`))
    await page.locator(drawn).first().waitFor()
    return [...scripts].map((url) => readFileSync(fileURLToPath(url)))
  })

const kilobytes = (scripts: Buffer[], marks: RegExp) =>
  scripts.filter((script) => marks.test(script.toString())).reduce((sum, { length }) => sum + length, 0) /
  1000

export default async function measureMediaCode(device: Device): Promise<Figure[]> {
  const plain = await scriptsOf(device, 'style-equipment', 'text=QH-1001')
  const figures: Figure[] = []
  for (const { name, marks, styleId, drawn } of SUBJECTS)
    figures.push({
      name: `kB of ${name} code: a style page without one, against one with`,
      ours: [kilobytes(plain, marks)],
      against: [kilobytes(await scriptsOf(device, styleId, drawn), marks)],
      goal: 0,
    })
  return figures
}
