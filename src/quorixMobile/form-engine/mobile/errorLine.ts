import { h, nextTick, type VNode } from 'vue'

/** Animating a whole form's messages costs more than checking and drawing them, while the page jumps to the first. */
const MOST_ZOOMING = 5
const arrivals: Element[] = []

/** Runs before the frame that shows them. */
function zoomIn() {
  const lines = arrivals.splice(0)
  if (lines.length <= MOST_ZOOMING) for (const line of lines) line.classList.add('is-zooming')
}

function noteArrival({ el }: VNode) {
  if (!arrivals.length) void nextTick(zoomIn)
  arrivals.push(el as Element)
}

/** A field's message. It zooms in, unless it is one of many that appear together. */
export const errorLine = (message: string) =>
  h('div', { class: 'wq-form-item__error', role: 'alert', onVnodeBeforeMount: noteArrival }, message)
