// Takes the pictures for the README again. Run `npm start`, then `node docs/takePictures.mjs [URL of the
// simulated phone]`.
import { writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { findChromium } from '../scripts/programs.mjs'

const [phoneUrl = 'http://localhost:5173/'] = process.argv.slice(2)
const browser = await chromium.launch({ executablePath: findChromium() })

/** @param {{ width: number, height: number }} viewport */
async function openPhone(viewport) {
  const tab = await browser.newPage({ viewport, deviceScaleFactor: 2, locale: 'zh-CN' })
  // In development, pages are compiled at the first visit, which can take long.
  tab.setDefaultTimeout(120_000)
  await tab.goto(phoneUrl)
  await tab.getByRole('searchbox').waitFor()
  return tab
}

/**
 * Opens an entry of the simulated phone's home screen.
 *
 * @param {import('playwright-core').Page} tab
 * @param {string} name
 * @param {string} text A text that appears when the page is ready.
 */
async function launch(tab, name, text) {
  await tab.getByRole('searchbox').fill(name)
  await tab.getByRole('main').getByRole('button', { name, exact: true }).click()
  await tab.frameLocator('iframe').getByText(text).first().waitFor()
  // Gives the page enough time to load its pictures. Waiting for an idle network would not work: on a busy
  // machine, the network may never count as idle.
  await tab.waitForTimeout(4000)
}

/**
 * Saves screenshots side by side as one picture.
 *
 * @param {string} name
 * @param {number} width The width of each screenshot in the picture.
 * @param {Buffer[]} shots
 */
async function save(name, width, shots) {
  const sources = shots.map((shot) => `data:image/png;base64,${shot.toString('base64')}`)
  const tab = await browser.newPage()
  const picture = await tab.evaluate(
    async ({ sources, width }) => {
      const images = sources.map((src) => Object.assign(new Image(), { src }))
      await Promise.all(images.map((image) => image.decode()))
      const [{ naturalWidth, naturalHeight } = new Image()] = images
      const height = Math.round((width * naturalHeight) / naturalWidth)
      const gap = images.length > 1 ? 20 : 0
      const canvas = document.createElement('canvas')
      Object.assign(canvas, { width: images.length * (width + gap) + gap, height: height + 2 * gap })
      const context = canvas.getContext('2d')
      if (!context) throw new Error('There is no canvas.')
      context.imageSmoothingQuality = 'high'
      context.fillStyle = '#dde2eb'
      context.fillRect(0, 0, canvas.width, canvas.height)
      images.forEach((image, index) =>
        context.drawImage(image, gap + index * (width + gap), gap, width, height),
      )
      return canvas.toDataURL('image/webp', 0.8)
    },
    { sources, width },
  )
  const file = fileURLToPath(new URL(`${name}.webp`, import.meta.url))
  writeFileSync(file, Buffer.from(picture.split(',')[1] ?? '', 'base64'))
  console.log(file)
}

const pages = [
  ['公司门户', '通知公告'],
  ['全部相关信息', '相关'],
  ['汇集中心', '置顶'],
]
const shots = []
for (const [name = '', text = ''] of pages) {
  const tab = await openPhone({ width: 390, height: 844 })
  await launch(tab, name, text)
  shots.push(await tab.screenshot())
}
await save('screens', 300, shots)

const simulator = await openPhone({ width: 1280, height: 900 })
await launch(simulator, '公司门户', '通知公告')
await simulator.keyboard.press('Escape')
await simulator.getByRole('button', { name: '清除' }).click()
await save('simulator', 960, [await simulator.screenshot()])
await browser.close()
