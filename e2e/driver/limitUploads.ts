import type { Page } from 'playwright-core'

/** Holds all that a tab sends to 20 kB a second, until the function that it returns is called. */
export async function limitUploads(tab: Page) {
  const browser = await tab.context().newCDPSession(tab)
  const limitTo = (uploadThroughput: number) =>
    browser.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: 0,
      downloadThroughput: -1,
      uploadThroughput,
    })
  await browser.send('Network.enable')
  await limitTo(20_000)
  return () => limitTo(-1)
}
