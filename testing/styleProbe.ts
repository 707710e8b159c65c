// An item for tests of the style runtime itself, which shows its model and counts its drawings.
import { item } from '@simulator/styleGallery/design'
import { defineComponent, h, type PropType } from 'vue'
import { allowEmbeds } from '@/quorixMobile/foundation/actions/embeds'
import type { ItemOptions, StyleModel } from '@/quorixMobile/style-view/core/types'
import { startMainModule } from './mainModule'

/** Says "name:status". Its exposed `send` raises one of its events. */
export const probe = (model: string, options?: ItemOptions) => ({
  ...item('custom', model, { ...options, name: model }),
  el: 'Probe',
})

export interface Probe {
  send(event: 'callBack' | 'refresh' | 'reloadPage', ...values: unknown[]): void
}

/** The `page` for `openStylePage`. `drawn` gets a probe's name at each drawing. */
export function pageWithProbes() {
  const page = startMainModule()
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
  allowEmbeds({ Probe })
  return { ...page, drawn }
}
