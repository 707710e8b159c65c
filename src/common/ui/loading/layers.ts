import { h, ref, render, type Ref, type VNodeProps } from 'vue'
import LoadingLayer from './LoadingLayer.vue'

/**
 * The loading layers that are open. For each layer, the number counts what is above it: dialogs, popups and
 * newer loading layers. A layer is only visible if nothing is above it.
 */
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
 * Hides the loading layers that are open now, until the returned function is called. Call this when a dialog
 * or a popup opens, so that the user can use it. A new loading layer also calls this, because it replaces the
 * older ones.
 */
export function hideLoadingLayers(): () => void {
  const covered = [...layers]
  for (const above of covered) above.value++
  return () => covered.splice(0).forEach((above) => above.value--)
}
