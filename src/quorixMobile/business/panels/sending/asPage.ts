import { defineComponent, h, type Component } from 'vue'
import { usePageExit } from '@/common/use/usePageExit'
import NoRecordPage from '../../pages/NoRecordPage.vue'

/** Makes a route's page of a panel: both its ways out go back, and without `needed` there is nothing to show. */
export const asPage = (panel: Component, needed: string) =>
  defineComponent({
    name: 'PanelPage',
    inheritAttrs: false,
    props: { inputs: { type: Object, required: true } },
    setup(props) {
      const { back } = usePageExit()
      const exits = { goBack: () => back(), saveCallback: () => back({ refresh: '1' }) }
      // A panel reads its ids once, so another query makes a new one.
      return () =>
        props.inputs[needed]
          ? h(panel, { ...props.inputs, ...exits, key: JSON.stringify(props.inputs) })
          : h(NoRecordPage)
    },
  })
