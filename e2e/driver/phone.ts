import { setTimeout as pause } from 'node:timers/promises'
import type {} from '@simulator/phone/remote'
import type { PhoneSettings } from '@simulator/phone/shell/settings'
import type { Frame, Page } from 'playwright-core'
import type { NextPageRequest } from '@/common/types/pages'

export const PATIENCE_MS = 15_000

/** Works the simulated phone in a browser tab as a user would. A web view is a Playwright frame. */
export async function startPhone(tab: Page, siteUrl: string) {
  // Tells a page that asks, as pressBack does, that all it said before has arrived.
  await tab.addInitScript(() =>
    window.addEventListener('message', ({ ports }) => ports[0]?.postMessage('heard')),
  )
  await tab.goto(siteUrl)
  await tab.waitForFunction(() => window.phoneRemote)

  const layers = () => tab.evaluate(() => window.phoneRemote.layers())
  const calls = () => tab.evaluate(() => window.phoneRemote.calls())

  /** The web view on top at this moment; nothing at home or on a native screen. */
  async function topNow(): Promise<Frame | 'opening' | undefined> {
    const key = (await layers()).at(-1)
    if (!key) return undefined
    const frame = tab.frames().find((candidate) => candidate.name().includes(key))
    return frame?.url().startsWith('http') ? frame : 'opening'
  }

  /** The web view on top. With `route` it waits until one whose address holds that text is there. */
  async function top(route = ''): Promise<Frame> {
    const deadline = Date.now() + PATIENCE_MS
    for (;;) {
      const frame = await topNow()
      const address = typeof frame === 'object' ? frame.url() : (frame ?? 'a native screen')
      if (typeof frame === 'object' && address.includes(route)) return frame
      if (Date.now() > deadline) throw new Error(`No web view at "${route}" is on top, but: ${address}`)
      await pause(20)
    }
  }

  /** A press from here could overtake what the page on top has just told the phone, as no finger does. */
  async function pressBack() {
    const page = await topNow()
    const hasHeard = () =>
      new Promise<void>((resolve) => {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => resolve()
        window.parent.postMessage({}, '*', [port2])
      })
    // A page that is closing has nothing more to say.
    if (typeof page === 'object') await page.evaluate(hasHeard).catch(() => {})
    await tab.evaluate(() => window.phoneRemote.pressBack())
  }

  /** Taps an entry of the home screen. */
  async function tapEntry(name: string) {
    const home = tab.getByRole('main')
    await home.getByRole('searchbox').fill(name)
    await home.getByRole('button', { name, exact: true }).click()
  }

  return {
    /** The phone itself: the home screen and the native screens; also mouse, keyboard and screenshots. */
    screen: tab,
    top,
    topNow,
    /** How many web views and native screens are open; 0 at home. */
    depth: async () => (await layers()).length,

    /** Opens "/<module>/<route>" in a new web view. */
    async open(path: string, request?: NextPageRequest) {
      await tab.evaluate((sent) => window.phoneRemote.openPath(sent.path, sent.request), { path, request })
      return top()
    },
    tapEntry,
    /** Opens an entry of the home screen, whose page is then on top. */
    async launch(name: string) {
      await tapEntry(name)
      return top()
    },
    pressBack,

    /** Theme, edition, device and paddings load open pages anew: set them first. */
    set: (changes: Partial<PhoneSettings>) =>
      tab.evaluate((sent) => window.phoneRemote.changeSettings(sent), changes),
    signInAs: (identityId: string) => tab.evaluate((id) => window.phoneRemote.signInAs(id), identityId),
    signOut: () => tab.evaluate(() => window.phoneRemote.signOut()),
    user: () => tab.evaluate(() => window.phoneRemote.signedInUser()),

    /** All that the shell's key-value store holds. */
    stored: () => tab.evaluate(() => window.phoneRemote.storage.all()),
    store: (key: string, value: unknown) =>
      tab.evaluate((sent) => window.phoneRemote.storage.set(sent.key, sent.value), { key, value }),

    /** Every bridge call so far, as the pages sent it. */
    calls,
    /** The payloads sent to a handler or a custom key. */
    sent: async (name: string) =>
      (await calls()).filter((call) => call.name === name).map((call) => call.payload),
  }
}

export type Phone = Awaited<ReturnType<typeof startPhone>>
