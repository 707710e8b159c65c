import type { Visit } from './visit'

/** A dialog or a panel may lie over the page, and goes first. */
const MOST_STEPS = 3
const WAY_OUT = /^(返回|关闭|取消|确定|确认|知道了|我知道了|Back)$/

/** Taps a button that leaves, of those that nothing covers. The phone's own gesture bar does not count. */
async function tapWayOut({ phone }: Visit) {
  const nativeBar = phone.screen.locator('.layer:not([inert]) > .layer')
  const page = await phone.topNow()
  const places = typeof page === 'object' ? [page, nativeBar] : [nativeBar]
  for (const place of places) {
    for (const button of await place.getByRole('button', { name: WAY_OUT }).all()) {
      const isTapped = await button.evaluate((element: HTMLElement) => {
        const { x, y, width, height } = element.getBoundingClientRect()
        const isFree = element.contains(document.elementFromPoint(x + width / 2, y + height / 2))
        // After this answer, which a page that closes could no longer give.
        if (isFree) setTimeout(() => element.click())
        return isFree
      })
      if (isTapped) return
    }
  }
}

/** Whether the user gets home: by the page's own button, which is all that an iPhone has, or by the phone's. */
export async function canLeave(visit: Visit, by: 'page' | 'phone'): Promise<boolean> {
  for (let step = 0; step < MOST_STEPS && (await visit.phone.depth()); step++) {
    await (by === 'page' ? tapWayOut(visit) : visit.phone.pressBack())
    await visit.settle({ mayBeUnfinished: true })
  }
  return (await visit.phone.depth()) === 0
}
