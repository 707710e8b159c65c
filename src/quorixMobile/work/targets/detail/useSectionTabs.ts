import { computed, onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'
import { $erd } from '@/quorixMobile/foundation/layout/sizeWatcher'

/**
 * The height of the tab bar, which stays at the top of the page. When the page scrolls to a section, the
 * section must be directly below this bar.
 */
const STRIP = 44

/**
 * Connects the tabs with the sections on the page. When the user scrolls to a section, its tab becomes the
 * current tab. When the user selects a tab, the page scrolls to its section. The sections must be the
 * children of `box`, in the order of `names`.
 */
export function useSectionTabs(box: Readonly<Ref<HTMLElement | null>>, names: string[]): Ref<string> {
  const current = ref(names[0] ?? '')
  let area: HTMLElement | null = null
  /**
   * The section whose tab the user has tapped. The page keeps this section in place while other sections are
   * loading and growing. Undefined as soon as the user scrolls or taps something in a section.
   */
  let held: { section: Element; scrollTop: number } | undefined

  const sections = () => [...(box.value?.children ?? [])]
  const topOf = (section: Element) =>
    section.getBoundingClientRect().top - (area?.getBoundingClientRect().top ?? 0) - STRIP

  function hold(section: Element) {
    if (!area) return
    // Switches off the scroll anchoring of the browser. Otherwise the browser would keep the element at the
    // edge of the screen in place, and not this section.
    area.style.setProperty('overflow-anchor', 'none')
    area.scrollTop += topOf(section)
    // Stores the actual scroll position. One of the last sections may not reach the top, because there is not
    // enough content below it.
    held = { section, scrollTop: area.scrollTop }
  }

  const keepInPlace = () => held && hold(held.section)
  function letGo() {
    held = undefined
    area?.style.removeProperty('overflow-anchor')
  }

  function follow() {
    const isOwn = held && Math.abs((area?.scrollTop ?? 0) - held.scrollTop) < 1
    if (isOwn) return
    letGo()
    const passed = sections().filter((section) => topOf(section) <= 1).length
    current.value = names[Math.max(passed - 1, 0)] ?? ''
  }

  function jumpTo(name: string) {
    current.value = name
    const section = sections()[names.indexOf(name)]
    if (section) hold(section)
  }

  onMounted(() => {
    if (!box.value) return
    area = scrollAreaAround(box.value) as HTMLElement | null
    area?.addEventListener('scroll', follow, { passive: true })
    // A tap in a section may expand something there. After such a tap, the page must no longer scroll
    // automatically, so that the tapped element stays under the finger.
    box.value.addEventListener('click', letGo, true)
    $erd.listenTo(box.value, keepInPlace)
  })
  onBeforeUnmount(() => {
    letGo()
    area?.removeEventListener('scroll', follow)
    if (box.value) $erd.removeListener(box.value, keepInPlace)
  })

  return computed({ get: () => current.value, set: jumpTo })
}
