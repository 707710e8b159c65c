import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { useTypedTextTracker, type PageFrameState } from './pageFrameInput'

test('a page does not keep removed buttons in memory', async () => {
  const round = ref(0)
  let frame: PageFrameState | undefined
  const page = mount(
    {
      setup() {
        const { noteInput, ...rest } = useTypedTextTracker()
        frame = rest.frame
        return () => h('div', { onFocusin: noteInput }, [h('button', { key: round.value })])
      },
    },
    { attachTo: document.body },
  )
  for (; round.value < 5; round.value++) {
    await page.find('button').trigger('focusin')
    await nextTick()
  }
  expect(frame?.starts.size).toBe(1)
})
