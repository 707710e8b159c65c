import { h, ref, render, type Ref, type VNodeProps } from 'vue'
import LoadingLayer from './LoadingLayer.vue'

/** The layers on the screen, each with the number of questions that have come up above it. */
const layers = new Set<Ref<number>>()

type LayerProps = InstanceType<typeof LoadingLayer>['$props']

/** Covers the page until the returned function is called. */
export function showLayer(props: () => Omit<LayerProps, keyof VNodeProps>): () => void {
  const container = document.body.appendChild(document.createElement('div'))
  const questions = ref(0)
  const layer = () => (questions.value ? undefined : h(LoadingLayer, props()))
  layers.add(questions)
  render(h(layer), container)
  return () => {
    layers.delete(questions)
    render(null, container)
    container.remove()
  }
}

/** For what must be answered: the layers that are there make room until the returned function is called. */
export function riseAboveLayers(): () => void {
  const covered = [...layers]
  for (const questions of covered) questions.value++
  return () => covered.splice(0).forEach((questions) => questions.value--)
}
