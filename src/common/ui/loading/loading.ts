import { h, render, toValue, type MaybeRefOrGetter } from 'vue'
import LoadingLayer from './LoadingLayer.vue'

/** Covers the page with a spinner that also blocks taps, until the returned function is called. The text may change. */
export function showLoadingLayer(message?: MaybeRefOrGetter<string | undefined>): () => void {
  const container = document.body.appendChild(document.createElement('div'))
  const layer = () => h(LoadingLayer, { message: toValue(message) })
  render(h(layer), container)
  return () => {
    render(null, container)
    container.remove()
  }
}

export async function whileLoading<T>(
  work: () => Promise<T>,
  message?: MaybeRefOrGetter<string>,
): Promise<T> {
  const hide = showLoadingLayer(message)
  try {
    return await work()
  } finally {
    hide()
  }
}
