import { prepareMainModule } from '@testing/mainModule'
import { screenText, see, tap } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h, type Component } from 'vue'
import { showPageLoadErrors } from './showPageLoadErrors'

const page = (text: string) => ({ render: () => h('p', text) })

/** Opens the page 甲. The code of the page 乙 keeps loading until the test calls `find` or `lose`. */
async function openApp() {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  let answer = { find: () => {}, lose: () => {} }
  const askForCode = () =>
    new Promise<Component>((resolve, reject) => {
      answer = { find: () => resolve(page('乙')), lose: () => reject(new Error('lost')) }
    })
  const { shell, open } = prepareMainModule()
  const { router } = await open('/noToken/first', [
    { path: '/noToken/first', component: page('甲') },
    { path: '/noToken/second', component: askForCode },
    { path: '/noToken/third', component: page('丙') },
  ])
  showPageLoadErrors(router)

  async function go(path: string) {
    router.push(`/noToken/${path}`).catch(() => {})
    await flushPromises()
  }
  async function lose() {
    answer.lose()
    await flushPromises()
  }
  return { shell, go, lose, find: () => answer.find() }
}

test('the user can leave a page that failed to load, or load it again', async () => {
  const { shell, go, lose, find } = await openApp()
  await go('second')
  await lose()
  expect(screenText()).toContain('加载失败')
  expect(shell.pressBack()).toBe(true)
  expect(screenText()).toBe('甲')

  await go('second')
  await lose()
  await tap('加载失败，点击重试')
  find()
  await see('乙')
  expect(screenText()).toBe('乙')
  expect(shell.pressBack()).toBe(false)
})

test('the error of a page that failed to load does not appear on another page', async () => {
  const { go, lose } = await openApp()
  await go('second')
  await go('third')
  await lose()
  expect(screenText()).toBe('丙')

  await go('second')
  await lose()
  expect(screenText()).toContain('加载失败')
  await go('first')
  expect(screenText()).toBe('甲')
})
