import { h, type Component, type VNode } from 'vue'
import type { FormWidget } from '../core/types'
import type { Form } from '../runtime/formTypes'
import { useLiveForm } from '../runtime/inject'
import { farBlockProps } from './farBlocks'

/**
 * Returns true if the form has many fields. The browser should then only lay out the fields near the screen.
 */
export const isLongForm = ({ fieldsMap }: Form) => Object.keys(fieldsMap).length >= 60

/** If a list has at least this many widgets, they are grouped into blocks. */
const LONG_LIST = 60
const BLOCK_SIZE = 20

/**
 * Groups the fields of a long list into blocks, which makes typing faster. At each keystroke, the browser
 * checks what is near the screen. If a block is far away, the browser skips all fields inside it.
 * So the fields are not always direct children of the form. Style sheets must not rely on that.
 */
function inBlocks(items: VNode[]): VNode[] {
  return Array.from({ length: Math.ceil(items.length / BLOCK_SIZE) }, (_, index) => {
    const members = items.slice(index * BLOCK_SIZE, (index + 1) * BLOCK_SIZE)
    const style = { '--fm-block-size': members.length }
    return h('div', { class: 'fm-form-block', style, ...farBlockProps(index) }, members)
  })
}

/** Containers such as grids and tabs use this slot to render the widgets inside them. */
export interface ContainerSlots {
  default: (part: { list: FormWidget[] }) => unknown
}

/**
 * Creates the component that renders a list of widgets. Containers receive it as a slot, so that they can
 * render the widgets inside them.
 */
export function createWidgetList(item: Component, containers: Record<string, Component | undefined>) {
  function WidgetList({ list }: { list: FormWidget[] }): VNode[] {
    const form = useLiveForm()
    // Creates a new slot for each list. Vue stores a reference to the rendering component in the slot. If all
    // lists shared one slot, a closed form would stay in memory.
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
