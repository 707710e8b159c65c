import { h, render } from 'vue'
import LoadingLayer from './LoadingLayer.vue'

/** Covers the page with a spinner that also blocks taps, until the returned function is called. */
export function showLoadingLayer(message?: string): () => void {
  const container = document.body.appendChild(document.createElement('div'))
  render(h(LoadingLayer, { message }), container)
  return () => {
    render(null, container)
    container.remove()
  }
}

export async function whileLoading<T>(work: () => Promise<T>, message?: string): Promise<T> {
  const hide = showLoadingLayer(message)
  try {
    return await work()
  } finally {
    hide()
  }
}
