import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

test('a page opens from the home screen in the colour of the theme, and closes again', async ({ phone }) => {
  await phone.set({ theme: 'red' })
  const page = await phone.launch('页面不存在')
  await see(page, '404')
  const accent = () =>
    page.evaluate(() => document.documentElement.style.getPropertyValue('--wq-common-color'))
  await expect.poll(accent).toBe('#D61D22')

  await tap(page, '返回')
  await expect.poll(phone.depth).toBe(0)
})
