import type { Page } from 'playwright-core'

/** Limits the upload speed of a tab to 20 kB per second. Returns a function that removes the limit. */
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
