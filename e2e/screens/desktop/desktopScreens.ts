// To take screenshots of a desktop page, add a file to `groups/`. Its default export must be a
// `DesktopGroup`.
import { startBackendServer, type SiteFolders } from '@simulator/server/builtSite'
import type { Browser, Page } from 'playwright-core'
import { createSettle } from '../../sweep/settle'
import { createSwitchedBackend, type GatewayState } from '../../sweep/switchedBackend'
import { watchWork } from '../../sweep/watchWork'
import type { Shot } from '../takeShots'

export interface DesktopScreen {
  name: string
  /** The path of the page on the simulated site, with its query. */
  path: string
  /** What the user does before the screenshot, while all gateways work. */
  prepare?: (page: Page) => Promise<unknown>
  /**
   * Opens the view that the screenshot should show. If given, there are also screenshots with slow and with
   * failing gateways.
   */
  open?: (page: Page) => Promise<unknown>
}

export interface DesktopGroup {
  title: string
  screens: DesktopScreen[]
}

const files = import.meta.glob<DesktopGroup>('./groups/*.ts', { eager: true, import: 'default' })

/** All groups. The `id` of a group is the name of its file. */
export const desktopGroups = Object.entries(files).map(([file, { title, screens }]) => ({
  id: file.slice('./groups/'.length, -'.ts'.length),
  title,
  entries: screens,
}))

const DESKTOP = { width: 1280, height: 800 }

async function takeShot(browser: Browser, folders: SiteFolders, screen: DesktopScreen, state: GatewayState) {
  const { backend, gateways } = createSwitchedBackend()
  const site = await startBackendServer(backend, folders)
  const context = await browser.newContext({ viewport: DESKTOP, locale: 'zh-CN' })
  try {
    const page = await context.newPage()
    await page.addInitScript(watchWork)
    const settle = createSettle({ screen: page, topNow: () => Promise.resolve(page.mainFrame()) })
    await page.goto(site.url + screen.path)
    await settle()
    await screen.prepare?.(page)
    gateways.switchTo(state)
    await screen.open?.(page)
    await settle({ isWaiting: state === 'slow', mayBeUnfinished: state !== 'up' })
    return await page.screenshot()
  } finally {
    await context.close()
    site.close()
  }
}

export async function takeDesktopShots(browser: Browser, folders: SiteFolders, screen: DesktopScreen) {
  const shots: Shot[] = []
  const states: [string, GatewayState][] = [
    ['full', 'up'],
    ['slow', 'slow'],
    ['failed', 'down'],
  ]
  for (const [state, gateways] of screen.open ? states : states.slice(0, 1)) {
    const picture = await takeShot(browser, folders, screen, gateways)
    shots.push({ state, width: DESKTOP.width, picture })
  }
  return shots
}
