import { startMainModule } from '@testing/mainModule'
import { see, tap } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h, type FunctionalComponent } from 'vue'

test('on iOS the page makes room for the keyboard, and follows its height', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone OS 12_2 like Mac OS X')
  const { open, shell } = startMainModule()
  const { wrapper } = await open('/404')
  shell.callPage('keyBoardWillShow', '{"height":"300.5"}')
  await flushPromises()
  expect(wrapper.attributes('style')).toContain('calc(100% - 300px)')
  shell.callPage('keyBoardWillHidden', '{"height":300}')
  await flushPromises()
  expect(wrapper.attributes('style')).toBeFalsy()
})

test('what a page hands up comes back as routerParam, for the next page only', async () => {
  const component: FunctionalComponent<{ routerParam?: string }> = (props, { emit }) =>
    h('button', { onClick: () => emit('routerGoBack', 'record-7') }, props.routerParam ?? '打开')
  component.props = ['routerParam']
  // By this name the router tells a page that is a function from a function that loads one.
  component.displayName = 'Page'
  const { router } = await startMainModule().open('/one', [{ path: '/one', component }])
  await tap('打开')
  await see('record-7')
  await router.push('/one?next')
  await flushPromises()
  await see('record-7')
  await router.push('/one?later')
  await see('打开')
})
