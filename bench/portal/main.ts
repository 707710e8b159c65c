import '@/common/theme/base.css'
import { pause, timed } from '../forms/timing'

const contenders = { engine: () => import('./engine'), byHand: () => import('./byHand') }
export type PortalContender = keyof typeof contenders

/** The text that appears last in both portals. */
const LAST_TEXT = '查看详情'

const drawnIn = (host: HTMLElement) =>
  new Promise<void>((resolve) => {
    const observer = new MutationObserver(() => {
      if (!host.textContent.includes(LAST_TEXT)) return
      observer.disconnect()
      resolve()
    })
    observer.observe(host, { childList: true, subtree: true })
  })

async function timePortal(contender: PortalContender) {
  const mount = await (await contenders[contender]()).default()
  const host = document.querySelector('#app') as HTMLElement
  // When a page shows Chinese text for the first time, it has to wait for the font. This text makes it wait
  // now, not during the measurement.
  host.innerHTML = '通知公告<b>公司新闻</b>'
  await pause(100)

  const { time } = await timed(() => {
    const drawn = drawnIn(host)
    mount(host)
    return drawn
  })
  return time
}

declare global {
  interface Window {
    timePortal: typeof timePortal
  }
}

window.timePortal = timePortal
