import { h, type Component, type VNode } from 'vue'
import type { FormWidget } from '../core/types'
import { useLiveForm } from '../runtime/inject'
import MobileColItem from './containers/MobileColItem.vue'
import MobileReport from './containers/MobileReport.vue'
import MobileTabItem from './containers/MobileTabItem.vue'
import { farBlockProps } from './farBlocks'
import { MobileFormItem } from './MobileFormItem'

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

/** The widgets of the form, or of a column, pane or cell. */
export function WidgetList({ list }: { list: FormWidget[] }): VNode[] {
  const form = useLiveForm()
  // Looked up while drawing: the containers import this file in turn.
  const containers: Record<string, Component | undefined> = {
    grid: MobileColItem,
    tabs: MobileTabItem,
    report: MobileReport,
  }
  const items = list.flatMap((widget) => {
    const { key, type } = widget
    const field = form.fieldOf(widget)
    if (field) return h(MobileFormItem, { key, field })
    const container = containers[type]
    return container ? h(container, { key, element: widget }) : []
  })
  return items.length < LONG_LIST ? items : inBlocks(items)
}

WidgetList.props = ['list']
