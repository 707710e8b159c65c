import { standingStops } from '@simulator/data/menus/deliveries'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'

const LINKS = ['businessinput_customer', 'businessinput_product'] as const

/** Counts, so one round is enough. */
export default async function measureLinks(device: Device): Promise<Figure[]> {
  const asked = await device.inFreshPage(1, async (page) => {
    const urls: string[] = []
    page.on('request', (request) => request.method() === 'GET' && urls.push(request.url()))
    await page.goto(pageUrl('quorixMobile', '/nativeload/businessAdd/menu-delivery/2'))
    await page.getByLabel('产品编号').first().waitFor()
    await page.waitForLoadState('networkidle')
    return urls
  })

  const records = new Set(standingStops.flatMap((stop) => LINKS.map((model) => stop[model].businessId)))
  const count = (name: string, path: string, distinct: number) => {
    const sent = asked.filter((url) => url.includes(path)).length
    if (!sent) throw new Error(`The links did not ask for ${path}.`)
    return { name, ours: [sent], against: [distinct], goal: 1 }
  }
  return [
    count('Requests of 100 links / records', '/business/get/', records.size),
    count('Requests of 100 links / dialogs', '/getDialogDetailsById/', LINKS.length),
  ]
}
