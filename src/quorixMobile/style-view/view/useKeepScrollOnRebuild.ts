import { nextTick, ref, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * Keeps the scroll position while the page is rebuilt. Meanwhile the lists of the page are empty, so the page
 * is shorter, and the browser would scroll up.
 */
export function useKeepScrollOnRebuild(page: Readonly<Ref<HTMLElement | null>>): {
  heldHeight: Ref<number>
  keepPlace: (rendered: Promise<unknown>, filled: Promise<unknown>) => Promise<void>
} {
  /** The minimum height of the page while it is being rebuilt. */
  const heldHeight = ref(0)
  let newest = 0

  async function keepPlace(rendered: Promise<unknown>, filled: Promise<unknown>) {
    const number = ++newest
    const area = page.value && scrollAreaAround(page.value)
    const top = area?.scrollTop ?? 0
    if (top) heldHeight.value ||= page.value?.scrollHeight ?? 0
    await rendered
    if (area && top) area.scrollTop = top
    await filled
    await nextTick()
    if (number === newest) heldHeight.value = 0
  }

  return { heldHeight, keepPlace }
}
