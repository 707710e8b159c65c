import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'

/** Texts that outlive minifying: one of the map's adapter, one of its loader, one of the location field. */
const MAP_CODE = /GeolocationControl|onMapServiceReady|查看地图/

/** The kilobytes of all scripts with map code that a menu's add form loads. */
const mapCodeOf = (device: Device, menuId: string) =>
  device.inFreshPage(1, async (page) => {
    const scripts = new Set<string>()
    page.on('request', (request) => /^file:.*\.js$/.test(request.url()) && scripts.add(request.url()))
    await page.goto(pageUrl('quorixMobile', `/nativeload/businessAdd/${menuId}/2`))
    await page.locator('.wq-field').first().waitFor()
    const contents = [...scripts].map((url) => readFileSync(fileURLToPath(url)))
    const withMap = contents.filter((content) => MAP_CODE.test(content.toString()))
    return withMap.reduce((sum, { length }) => sum + length, 0) / 1000
  })

export default async function measureMapCode(device: Device): Promise<Figure[]> {
  const name = 'kB of map code: a form without a map, against one with'
  const [ours, against] = [await mapCodeOf(device, 'menu-seal'), await mapCodeOf(device, 'menu-repair')]
  return [{ name, ours: [ours], against: [against], goal: 0 }]
}
