import { prepareMainModule } from '@testing/mainModule'
import { screenText, tap } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import WqVanPopup from '@/common/ui/popup/WqVanPopup.vue'
import { panels } from './panels'
import { $wqpop } from './popupService'

const Note = (props: { text: string; cancel: () => void }) =>
  h('button', { onClick: props.cancel }, props.text)
const openNote = (text: string, beforeClose?: (finish: () => void) => void) =>
  $wqpop.show({ component: Note, props: { text }, beforeClose }, { id: text })
const openPanels = () => panels.filter(({ isOpen }) => isOpen).map(({ id }) => id)

let page: ReturnType<typeof prepareMainModule>
beforeEach(() => void (page = prepareMainModule()))

async function pressBack() {
  await flushPromises()
  const isHeld = page.shell.pressBack()
  await flushPromises()
  return isHeld
}

test('the back button closes the newest open panel', async () => {
  await page.open('/404')
  for (const text of ['甲', '乙', '丙']) openNote(text)
  await flushPromises()
  await tap('甲')
  await pressBack()
  expect(openPanels()).toEqual(['乙'])
  expect([await pressBack(), await pressBack()]).toEqual([true, false])
})

test('the back button closes a panel only if `beforeClose` allows it', async () => {
  await page.open('/404')
  const beforeClose = vi.fn<(finish: () => void) => void>()
  openNote('甲', beforeClose)
  expect(await pressBack()).toBe(true)
  expect(openNote('甲')).toBeUndefined()

  vi.useFakeTimers()
  beforeClose.mock.calls[0]?.[0]()
  await vi.advanceTimersByTimeAsync(999)
  expect(document.getElementById('甲')).not.toBeNull()
  await vi.advanceTimersByTimeAsync(1)
  expect(document.getElementById('甲')).toBeNull()
  expect(openNote('甲')).toBe('甲')
})

test('the back button also closes a popup that opened together with the page', async () => {
  const isOpen = ref(true)
  const onBack = vi.fn().mockResolvedValueOnce(false)
  const popup = () =>
    h(
      WqVanPopup,
      { modelValue: isOpen.value, 'onUpdate:modelValue': (open) => (isOpen.value = open), onBack },
      () => '内容',
    )
  const { wrapper } = await page.show(popup)
  await pressBack()
  expect(screenText()).toContain('内容')
  await pressBack()
  expect(isOpen.value).toBe(false)

  isOpen.value = true
  await flushPromises()
  wrapper.unmount()
  expect(await pressBack()).toBe(false)
})
