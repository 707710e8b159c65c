import { computed, shallowReactive, shallowRef, watch } from 'vue'

const rooms = shallowReactive<Element[]>([])

/**
 * For views built for phones that stand in a window of their own: until the returned function is called, popups open
 * in this element instead of the whole page. It must hold what is fixed inside it, as containment makes it do.
 */
export function openPopupsIn(room: Element): () => void {
  rooms.push(room)
  return () => void rooms.splice(rooms.indexOf(room), 1)
}

/** Where a popup that would open over the page is drawn. It keeps its room, and closes with it. */
export function usePopupRoom(isOpen: { value: boolean }) {
  const room = shallowRef<Element>()
  watch(
    () => isOpen.value,
    (open) => open && (room.value = rooms[rooms.length - 1]),
    { immediate: true, flush: 'sync' },
  )
  watch(
    () => room.value && !rooms.includes(room.value),
    (isGone) => isGone && (isOpen.value = false),
  )
  return computed(() => room.value ?? 'body')
}
