// Checks that a form with 50 rows requests nothing twice. Each row links to two records, and many rows link
// to the same records. Each record must be requested only once. The same is checked for the settings of the
// dialogs in which users pick a record.
import { standingStops } from '@simulator/data/menus/deliveries'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'
import { watchRest } from '../waves'

const LINKS = ['businessinput_customer', 'businessinput_product'] as const
const DIALOGS = ['dialog-customer', 'dialog-product']

/** This group counts requests instead of measuring times, so one round is enough. */
export default async function measureLinks(device: Device): Promise<Figure[]> {
  const asked = await device.inFreshPage(1, async (page) => {
    const urls: string[] = []
    page.on('request', (request) => request.method() === 'GET' && urls.push(request.url()))
    const rest = watchRest(page)
    // The link fields send these requests last. They load the settings of the dialogs in which users pick a
    // record.
    const lastQuestions = DIALOGS.map((id) => page.waitForRequest(`**/getDialogDetailsById/${id}`))
    await page.goto(pageUrl('quorixMobile', '/nativeload/businessAdd/menu-delivery/2'))
    await Promise.all(lastQuestions)
    await rest()
    return urls
  })

  const records = new Set(standingStops.flatMap((stop) => LINKS.map((model) => stop[model].businessId)))
  function count(name: string, path: string, distinct: number): Figure {
    const sent = asked.filter((url) => url.includes(path)).length
    if (!sent) throw new Error(`The links did not ask for ${path}.`)
    return { name, ours: [sent], against: [distinct], goal: 1 }
  }
  return [
    count('Requests of 100 links / records', '/business/get/', records.size),
    count('Requests of 100 links / dialogs', '/getDialogDetailsById/', DIALOGS.length),
  ]
}
