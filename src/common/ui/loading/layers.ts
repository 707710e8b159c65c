import { h, ref, render, type Ref, type VNodeProps } from 'vue'
import LoadingLayer from './LoadingLayer.vue'

/** The loading layers that are open. Each has a counter of the dialogs, popups and newer layers above it. */
const layers = new Set<Ref<number>>()

type LayerProps = InstanceType<typeof LoadingLayer>['$props']

/**
 * Covers the page with a loading layer until the returned function is called. If several layers are open,
 * only the newest is visible.
 */
export function showLayer(props: () => Omit<LayerProps, keyof VNodeProps>): () => void {
  const container = document.body.appendChild(document.createElement('div'))
  const above = ref(0)
  const layer = () => (above.value ? undefined : h(LoadingLayer, props()))
  const showLayersAgain = hideLoadingLayers()
  layers.add(above)
  render(h(layer), container)
  return () => {
    showLayersAgain()
    layers.delete(above)
    render(null, container)
    container.remove()
  }
}

/**
 * Hides the loading layers that are open now, until the returned function is called. For a dialog or a popup
 * that the user must be able to use, and for a newer layer that replaces them.
 */
export function hideLoadingLayers(): () => void {
  const covered = [...layers]
  for (const above of covered) above.value++
  return () => covered.splice(0).forEach((above) => above.value--)
}
