// To take pictures of a desktop's page, add one file to groups/ whose default export is a `DesktopGroup`.
import { serveBuiltSite, type SiteFolders } from '@simulator/server/builtSite'
import type { Browser, Page } from 'playwright-core'
import { createSettle } from '../../sweep/settle'
import { createSwitchedBackend, type GatewayState } from '../../sweep/switchedBackend'
import { watchWork } from '../../sweep/watchWork'
import type { Shot } from '../takeShots'

export interface DesktopScreen {
  name: string
  /** Below the site's address, with its query. */
  path: string
  /** What a user does first, with all gateways up. */
  prepare?: (page: Page) => Promise<unknown>
  /** Opens what the pictures are about. With it there are pictures of slow and failing gateways, too. */
  open?: (page: Page) => Promise<unknown>
}

export interface DesktopGroup {
  title: string
  screens: DesktopScreen[]
}

const files = import.meta.glob<DesktopGroup>('./groups/*.ts', { eager: true, import: 'default' })

/** A group's `id` is the name of its file. */
export const desktopGroups = Object.entries(files).map(([file, { title, screens }]) => ({
  id: file.slice('./groups/'.length, -'.ts'.length),
  title,
  entries: screens,
}))

const DESKTOP = { width: 1280, height: 800 }

async function takeShot(browser: Browser, folders: SiteFolders, screen: DesktopScreen, state: GatewayState) {
  const { backend, gateways } = createSwitchedBackend()
  const site = await serveBuiltSite(backend, folders)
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
