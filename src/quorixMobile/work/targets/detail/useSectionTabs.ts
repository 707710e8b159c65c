import { computed, onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

/** The height of the strip of tabs, under which a section begins. */
const STRIP = 44

/** The tab of the section in view. Setting it scrolls to that section, which the box holds as a child. */
export function useSectionTabs(box: Readonly<Ref<HTMLElement | null>>, names: string[]) {
  const current = ref(names[0] ?? '')
  let area: Element | null = null
  /** The last sections may be too short to reach the top: the tab that was tapped stays marked. */
  let isJump = false

  const sections = () => [...(box.value?.children ?? [])]
  const topOf = (section: Element) =>
    section.getBoundingClientRect().top - (area?.getBoundingClientRect().top ?? 0) - STRIP

  function follow() {
    if (isJump) return void (isJump = false)
    const passed = sections().filter((section) => topOf(section) <= 1).length
    current.value = names[Math.max(passed - 1, 0)] ?? ''
  }

  function jumpTo(name: string) {
    current.value = name
    const section = sections()[names.indexOf(name)]
    if (!area || !section) return
    const before = area.scrollTop
    area.scrollTop += topOf(section)
    isJump = area.scrollTop !== before
  }

  onMounted(() => {
    area = box.value && scrollAreaAround(box.value)
    area?.addEventListener('scroll', follow, { passive: true })
  })
  onBeforeUnmount(() => area?.removeEventListener('scroll', follow))

  return computed({ get: () => current.value, set: jumpTo })
}
