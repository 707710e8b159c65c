import { h, type Component, type VNode } from 'vue'
import type { FormWidget } from '../core/types'
import { useLiveForm } from '../runtime/inject'
import type { Form } from '../runtime/types'
import { farBlockProps } from './farBlocks'

/** From this many fields on, the browser lays out only those near the screen. */
export const isLongForm = ({ fieldsMap }: Form) => Object.keys(fieldsMap).length >= 60

/** A list of this many widgets is cut into blocks. */
const LONG_LIST = 60
const BLOCK_SIZE = 20

/** The browser checks at every keystroke which items are near the screen; of a far block it checks only the block. */
function inBlocks(items: VNode[]): VNode[] {
  return Array.from({ length: Math.ceil(items.length / BLOCK_SIZE) }, (_, index) => {
    const members = items.slice(index * BLOCK_SIZE, (index + 1) * BLOCK_SIZE)
    const style = { '--fm-block-size': members.length }
    return h('div', { class: 'fm-form-block', style, ...farBlockProps(index) }, members)
  })
}

/** What a container draws the widgets in a column, pane or cell with. */
export interface ContainerSlots {
  default: (part: { list: FormWidget[] }) => unknown
}

/** Draws the widgets of the form, and those inside its containers: these have a slot for them. */
export function createWidgetList(item: Component, containers: Record<string, Component | undefined>) {
  function WidgetList({ list }: { list: FormWidget[] }): VNode[] {
    const form = useLiveForm()
    // Made anew for each list: Vue notes in it who draws, and a lasting one would keep a closed form in memory.
    const inside = { $stable: true, default: (part: { list: FormWidget[] }) => h(WidgetList, part) }
    const items = list.flatMap((widget) => {
      const { key, type } = widget
      const field = form.fieldOf(widget)
      if (field) return h(item, { key, field })
      const container = containers[type]
      return container ? h(container, { key, element: widget }, inside) : []
    })
    return items.length < LONG_LIST ? items : inBlocks(items)
  }
  WidgetList.props = ['list']
  return WidgetList
}
