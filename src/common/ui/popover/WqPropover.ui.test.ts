import { prepareMainModule } from '@testing/mainModule'
import { tap } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h, reactive } from 'vue'
import WqPropover from './WqPropover.vue'

async function openPopover() {
  const state = reactive({ isShown: false, saves: 0 })
  await prepareMainModule().show(() =>
    h('div', [
      h('button', { id: 'opener', onClick: () => (state.isShown = true) }, '打开'),
      h('button', { id: 'save', onClick: () => state.saves++ }, '保存'),
      h(
        WqPropover,
        {
          modelValue: state.isShown,
          'onUpdate:modelValue': (isShown) => (state.isShown = isShown),
          getContainer: '#opener',
          closeOnClickOutside: true,
        },
        () => h('p', { id: 'inside' }, '内容'),
      ),
    ]),
  )
  await tap('打开')
  return state
}

async function send(id: string, ...names: string[]) {
  for (const name of names) {
    document.getElementById(id)?.dispatchEvent(new Event(name, { bubbles: true }))
    await flushPromises()
  }
}

const TAP = ['touchstart', 'touchend', 'mousedown', 'mouseup', 'click']

test.each([
  ['a finger', TAP],
  ['a mouse', ['mousedown', 'mouseup', 'click']],
])(
  'a tap on a button outside the popover closes the popover without pressing the button (with %s)',
  async (_, press) => {
    const state = await openPopover()
    await send('inside', ...press)
    expect(state.isShown).toBe(true)
    await send('opener', ...press)
    expect(state.isShown).toBe(false)

    await send('opener', ...press)
    await send('save', ...press)
    expect(state).toEqual({ isShown: false, saves: 0 })
    await send('save', ...press)
    expect(state.saves).toBe(1)
  },
)

test('a swipe outside the popover closes it', async () => {
  const state = await openPopover()
  await send('save', 'touchstart', 'touchmove', 'touchend')
  await send('save', ...TAP)
  expect(state).toEqual({ isShown: false, saves: 1 })
})
