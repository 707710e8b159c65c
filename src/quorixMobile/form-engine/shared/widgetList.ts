import { h, type Component, type VNode } from 'vue'
import type { FormWidget } from '../core/types'
import { useLiveForm } from '../runtime/inject'
import type { Form } from '../runtime/types'
import { farBlockProps } from './farBlocks'

/** True if the form has so many fields that the browser should only lay out those near the screen. */
export const isLongForm = ({ fieldsMap }: Form) => Object.keys(fieldsMap).length >= 60

/** Lists with at least this many widgets are divided into blocks. */
const LONG_LIST = 60
const BLOCK_SIZE = 20

/**
 * Groups the items into blocks. The browser checks at each keystroke which items are near the screen. If a
 * block is far away, it checks only the block and not its items. So the fields of a long list are not direct
 * children of the form, and style sheets must not rely on that.
 */
function inBlocks(items: VNode[]): VNode[] {
  return Array.from({ length: Math.ceil(items.length / BLOCK_SIZE) }, (_, index) => {
    const members = items.slice(index * BLOCK_SIZE, (index + 1) * BLOCK_SIZE)
    const style = { '--fm-block-size': members.length }
    return h('div', { class: 'fm-form-block', style, ...farBlockProps(index) }, members)
  })
}

/** The slot with which a container renders the widgets in one of its columns, tabs or cells. */
export interface ContainerSlots {
  default: (part: { list: FormWidget[] }) => unknown
}

/**
 * Creates the component that renders the widgets of a form. Each container gets it as a slot, to render the
 * widgets inside the container.
 */
export function createWidgetList(item: Component, containers: Record<string, Component | undefined>) {
  function WidgetList({ list }: { list: FormWidget[] }): VNode[] {
    const form = useLiveForm()
    // Creates a new slot for each list. Vue stores in the slot which component renders it, so a shared slot
    // would keep a closed form in memory.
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
