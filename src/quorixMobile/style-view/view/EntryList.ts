import { h, type Component, type VNode } from 'vue'
import type { StyleWidget } from '../core/types'
import StyleGrid from './grid/StyleGrid.vue'
import StyleInline from './StyleInline.vue'
import { StyleItem } from './StyleItem'
import StyleReport from './StyleReport.vue'
import StyleTabs from './tabs/StyleTabs.vue'

interface EntryListProps {
  list?: StyleWidget[]
  /** The container that holds the list, where that limits what is drawn. */
  within?: 'inline' | 'template'
}

const StyleTemplate = ({ element }: { element: StyleWidget }): VNode =>
  h('span', h(EntryList, { list: element.list, within: 'template' }))

StyleTemplate.props = ['element']

function containerFor(type: string, within: EntryListProps['within']): Component | undefined {
  if (within === 'inline' || within === type) return undefined
  // Looked up while drawing: the containers import this file in turn.
  const containers: Record<string, Component | undefined> = {
    grid: StyleGrid,
    tabs: StyleTabs,
    report: StyleReport,
    inline: StyleInline,
    template: StyleTemplate,
  }
  return containers[type]
}

/** The children of the page or of any container. It reads no state, so no answer and no rule redraws it. */
export function EntryList({ list, within }: EntryListProps): VNode[] {
  return (list ?? []).map((entry) => {
    const { key, type } = entry
    const container = containerFor(type, within)
    return container
      ? h(container, { key, element: entry })
      : h(StyleItem, { key, widget: entry, isInlineField: within === 'inline' })
  })
}

EntryList.props = ['list', 'within']
