import { h, nextTick, type VNode } from 'vue'

/**
 * If more error messages than this appear at the same time, none of them is animated. Otherwise the animations
 * would take longer than the validation, even in a form with 50 fields. The benchmark `forms` measures this.
 */
const MOST_ZOOMING = 5
const arrivals: Element[] = []

/** Starts the animation of the new error messages before the browser paints them. */
function zoomIn() {
  const lines = arrivals.splice(0)
  if (lines.length <= MOST_ZOOMING) for (const line of lines) line.classList.add('is-zooming')
}

function noteArrival({ el }: VNode) {
  if (!arrivals.length) void nextTick(zoomIn)
  arrivals.push(el as Element)
}

/** Renders the error message of a field. The message is animated, unless many messages appear together. */
export const errorLine = (message: string): VNode =>
  h('div', { class: 'wq-form-item__error', role: 'alert', onVnodeBeforeMount: noteArrival }, message)
