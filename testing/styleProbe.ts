// A simple widget for tests of style pages. It displays its name and its load status, and counts how often it
// is rendered.
import { item } from '@simulator/styleGallery/design'
import { defineComponent, h, type PropType } from 'vue'
import { setEmbeddableComponents } from '@/quorixMobile/foundation/actions/embeds'
import type { ItemOptions, StyleModel } from '@/quorixMobile/style-view/core/types'
import { prepareMainModule } from './mainModule'

/**
 * Creates the definition of a `Probe` widget. The widget displays "name:status". Its exposed function `send`
 * emits one of its events.
 */
export const probeWidget = (model: string, options?: ItemOptions) => ({
  ...item('custom', model, { ...options, name: model }),
  el: 'Probe',
})

export interface Probe {
  send(event: 'callBack' | 'refresh' | 'reloadPage', ...values: unknown[]): void
}

/**
 * Prepares the main module, so that style pages can contain `Probe` widgets. Pass the result to
 * `openStylePage` as `page`. Each time a `Probe` widget is rendered, its name is added to `drawn`.
 */
export function prepareMainModuleWithProbe() {
  const page = prepareMainModule()
  const drawn: string[] = []
  const Probe = defineComponent({
    inheritAttrs: false,
    props: { data: Object as PropType<StyleModel>, options: Object as PropType<{ name: string }> },
    emits: ['callBack', 'refresh', 'reloadPage'],
    setup(props, { emit, expose }) {
      expose({ send: emit })
      return () => {
        const name = props.options?.name ?? ''
        drawn.push(name)
        return h('p', `${name}:${props.data?.loadStatus ?? ''}`)
      }
    },
  })
  setEmbeddableComponents({ Probe })
  return { ...page, drawn }
}
