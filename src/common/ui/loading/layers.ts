import { h, ref, render, type Ref, type VNodeProps } from 'vue'
import LoadingLayer from './LoadingLayer.vue'

/** The layers on the screen, each with the number of things that have come up above it. */
const layers = new Set<Ref<number>>()

type LayerProps = InstanceType<typeof LoadingLayer>['$props']

/** Covers the page until the returned function is called. Of several layers only the newest is drawn. */
export function showLayer(props: () => Omit<LayerProps, keyof VNodeProps>): () => void {
  const container = document.body.appendChild(document.createElement('div'))
  const above = ref(0)
  const layer = () => (above.value ? undefined : h(LoadingLayer, props()))
  const sink = riseAboveLayers()
  layers.add(above)
  render(h(layer), container)
  return () => {
    sink()
    layers.delete(above)
    render(null, container)
    container.remove()
  }
}

/** For what must be answered, or takes a layer's place: the layers that are there make room until the returned function is called. */
export function riseAboveLayers(): () => void {
  const covered = [...layers]
  for (const above of covered) above.value++
  return () => covered.splice(0).forEach((above) => above.value--)
}
