import { nextTick, shallowRef } from 'vue'
import type { PlacedWidget } from '../core/definition'
import type { FormWidget } from '../core/types'
import { isReachable } from '../core/visibility'
import type { LiveForm } from './liveTypes'

/** An element into which the user is typing. */
const TYPED_INTO = 'input:focus, textarea:focus, [contenteditable]:focus'

/**
 * Scrolls until the element is in the middle of the screen. In a long form, the browser only estimates the
 * height of distant fields. The element moves when these fields are rendered, so the position is corrected a
 * few times.
 */
function scrollToMiddle(target: Element, corrections = 3) {
  target.scrollIntoView({ block: 'center' })
  if (corrections) requestAnimationFrame(() => scrollToMiddle(target, corrections - 1))
}

/** Creates the functions that show a field to the user, also if it is in a closed tab or far down in the form. */
export function createShowField(
  placed: readonly PlacedWidget[],
  form: () => LiveForm,
  root: () => Element | null | undefined,
) {
  const revealed = shallowRef<readonly FormWidget[]>([])

  /** Opens the tabs and sections around a field. */
  async function reveal(model: string) {
    // If several fields have the same `model`, chooses the one that the user can reach.
    const place = placed.find((one) => one.widget.model === model && isReachable(one, form()))
    if (place) {
      revealed.value = [...place.containers, place.widget]
      form().fieldOf(place.widget)?.table?.revealFailure()
    }
    await nextTick()
  }

  /**
   * Does nothing while the user is typing, because a script may validate the form at every letter. Opening another tab
   * would hide the input and close the phone's keyboard.
   */
  async function revealUnlessTyping(model: string) {
    if (!root()?.querySelector(TYPED_INTO)) await reveal(model)
  }

  async function scrollToField(model: string) {
    await reveal(model)
    const rendered = root()?.querySelectorAll<HTMLElement>('[data-id]') ?? []
    const items = [...rendered].filter(({ dataset }) => dataset.id === model)
    // Scrolls to the invalid cell. In a long table, this cell may be far from the middle of the table.
    const target = items.map((item) => item.querySelector('.is-error')).find(Boolean) ?? items[0]
    if (target) scrollToMiddle(target)
  }

  return { revealed, revealUnlessTyping, scrollToField }
}
