import { setTimeout as pause } from 'node:timers/promises'
import type {} from '@simulator/phone/remote'
import type { PhoneSettings } from '@simulator/phone/shell/settings'
import type { Frame, Page } from 'playwright-core'
import type { NextPageRequest } from '@/common/types/pages'

export const PATIENCE_MS = 15_000

/**
 * Opens the simulated phone in a browser tab, and returns functions that use it as a user would. Each of its
 * web views is a Playwright frame.
 */
export async function startPhone(tab: Page, siteUrl: string) {
  // Makes the phone confirm the messages that `pressBack` sends from a page. After the confirmation, it is
  // certain that the phone has also received all earlier messages of this page.
  await tab.addInitScript(() =>
    window.addEventListener('message', ({ ports }) => ports[0]?.postMessage('heard')),
  )
  await tab.goto(siteUrl)
  await tab.waitForFunction(() => window.phoneRemote)

  const layers = () => tab.evaluate(() => window.phoneRemote.layers())
  const calls = () => tab.evaluate(() => window.phoneRemote.calls())

  /**
   * Returns the web view that is on top now, or "opening" if it has no URL yet. Undefined if the home screen
   * or a native screen is on top.
   */
  async function topNow(): Promise<Frame | 'opening' | undefined> {
    const key = (await layers()).at(-1)
    if (!key) return undefined
    const frame = tab.frames().find((candidate) => candidate.name().includes(key))
    return frame?.url().startsWith('http') ? frame : 'opening'
  }

  /**
   * Waits until a web view is on top, and returns it. If `route` is given, its URL must contain this text.
   */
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

  /**
   * Presses the phone's back button after all messages from the topmost page have arrived. Without waiting,
   * the test could press the button before they arrive. A person is never that fast.
   */
  async function pressBack() {
    const page = await topNow()
    const hasHeard = () =>
      new Promise<void>((resolve) => {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => resolve()
        window.parent.postMessage({}, '*', [port2])
      })
    // Ignores errors, because a page that is closing cannot respond and sends no more messages.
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
    /**
     * The tab with the phone: use it for the home screen and native screens, for the mouse and the keyboard,
     * and for screenshots.
     */
    screen: tab,
    top,
    topNow,
    /** Returns how many web views and native screens are open. It is 0 on the home screen. */
    depth: async () => (await layers()).length,

    /** Opens "/<module>/<route>" in a new web view. */
    async open(path: string, request?: NextPageRequest) {
      await tab.evaluate((sent) => window.phoneRemote.openPath(sent.path, sent.request), { path, request })
      return top()
    },
    tapEntry,
    /** Opens an entry of the home screen, and returns its page. */
    async launch(name: string) {
      await tapEntry(name)
      return top()
    },
    pressBack,

    /**
     * Changes the phone's settings. Call this before you open a page: changing the theme, the branding
     * (`appKey`), the device or the paddings reloads all open pages.
     */
    set: (changes: Partial<PhoneSettings>) =>
      tab.evaluate((sent) => window.phoneRemote.changeSettings(sent), changes),
    signInAs: (identityId: string) => tab.evaluate((id) => window.phoneRemote.signInAs(id), identityId),
    signOut: () => tab.evaluate(() => window.phoneRemote.signOut()),
    user: () => tab.evaluate(() => window.phoneRemote.signedInUser()),

    /** Returns everything in the shell's key-value store. */
    stored: () => tab.evaluate(() => window.phoneRemote.storage.all()),
    store: (key: string, value: unknown) =>
      tab.evaluate((sent) => window.phoneRemote.storage.set(sent.key, sent.value), { key, value }),

    /** Returns all calls that pages have sent to the shell so far. */
    calls,
    /**
     * Returns the data of all calls with this name that pages have sent to the native app. For operations
     * that are called through `myNativeCustomKey`, `name` is the name of the operation.
     */
    sent: async (name: string) =>
      (await calls()).filter((call) => call.name === name).map((call) => call.payload),
  }
}

export type Phone = Awaited<ReturnType<typeof startPhone>>
