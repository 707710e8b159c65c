import { h, render, toValue, type MaybeRefOrGetter } from 'vue'
import LoadingLayer from './LoadingLayer.vue'

/**
 * Covers the page with a spinner that also blocks taps, until the returned function is called. The text may change.
 * With `cancel` the layer has a button that asks the work to end: for work without a time limit.
 */
export function showLoadingLayer(
  message?: MaybeRefOrGetter<string | undefined>,
  cancel?: () => void,
): () => void {
  const container = document.body.appendChild(document.createElement('div'))
  const layer = () => h(LoadingLayer, { message: toValue(message), cancel })
  render(h(layer), container)
  return () => {
    render(null, container)
    container.remove()
  }
}

export async function whileLoading<T>(
  work: () => Promise<T>,
  message?: MaybeRefOrGetter<string>,
  cancel?: () => void,
): Promise<T> {
  const hide = showLoadingLayer(message, cancel)
  try {
    return await work()
  } finally {
    hide()
  }
}
