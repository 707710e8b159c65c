import { computed, onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'
import { $erd } from '@/quorixMobile/foundation/layout/sizeWatcher'

/** The height of the strip of tabs, under which a section begins. */
const STRIP = 44

/** The tab of the section in view. Setting it scrolls to that section, which the box holds as a child. */
export function useSectionTabs(box: Readonly<Ref<HTMLElement | null>>, names: string[]) {
  const current = ref(names[0] ?? '')
  let area: HTMLElement | null = null
  /** The section that was tapped. It stays in place while others are still filling, until the user goes on. */
  let held: { section: Element; scrollTop: number } | undefined

  const sections = () => [...(box.value?.children ?? [])]
  const topOf = (section: Element) =>
    section.getBoundingClientRect().top - (area?.getBoundingClientRect().top ?? 0) - STRIP

  function hold(section: Element) {
    if (!area) return
    // Otherwise the web view keeps in place what lies at the screen's edge.
    area.style.setProperty('overflow-anchor', 'none')
    area.scrollTop += topOf(section)
    // The last sections may be too short to reach the top.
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
    // What is pressed there may unfold, and must not move away from the finger.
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
