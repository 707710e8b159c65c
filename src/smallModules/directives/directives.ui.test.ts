import { expect, test, vi } from 'vitest'
import { h, resolveDirective, withDirectives, type VNode } from 'vue'
import { screenText } from '../../../testing/screen'
import { openSmallModule } from '../../../testing/smallModule'
import { useModuleStore } from '../store'

const directed = (text: string, name: string, value: unknown) =>
  withDirectives(h('p', text), [[resolveDirective(name), value]])

function show(render: () => VNode) {
  const routes = [{ path: '/', name: 'unit-members', component: { render } }]
  return openSmallModule({ localKey: 'mobile', routes, publicRoutes: [], themed: false }, '/')
}

test('v-permission removes an element if the user lacks the permission', async () => {
  const granted = ['unit/members/add', 'unit/posts/delete']
  await show(() => {
    useModuleStore().permissionList = granted
    return h('div', [
      directed('查看', 'permission', []),
      directed('添加', 'permission', ['edit', 'add']),
      directed('删除', 'permission', ['delete']),
    ])
  })
  expect(screenText()).toBe('查看添加')
})

test('v-resize resizes a chart only after its width has stopped changing', async () => {
  const resize = vi.fn()
  await show(() => directed('图', 'resize', { resize }))
  vi.useFakeTimers()
  const width = vi.spyOn(document.querySelector('p')!, 'clientWidth', 'get')
  for (const pixels of [300, 320, 320, 320, 320]) {
    width.mockReturnValue(pixels)
    window.dispatchEvent(new Event('resize'))
    vi.advanceTimersByTime(400)
  }
  expect(resize).toHaveBeenCalledOnce()
})
