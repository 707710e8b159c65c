import { h, type Component, type VNode } from 'vue'
import type { StyleWidget } from '../core/types'
import type { ChildrenSlot } from './childrenSlot'
import StyleGrid from './grid/StyleGrid.vue'
import StyleInline from './StyleInline.vue'
import { StyleItem } from './StyleItem'
import StyleReport from './StyleReport.vue'
import StyleTabs from './tabs/StyleTabs.vue'

interface EntryListProps {
  list?: StyleWidget[]
  /**
   * Set only for the children of an "inline" or a "template" container. These containers do not allow all
   * types of entries.
   */
  within?: 'inline' | 'template'
}

const StyleTemplate = ({ element }: { element: StyleWidget }, { slots }: { slots: Partial<ChildrenSlot> }) =>
  h('span', slots.default?.({ list: element.list }))

StyleTemplate.props = ['element']

const containers: Record<string, { view: Component; within?: EntryListProps['within'] } | undefined> = {
  grid: { view: StyleGrid },
  tabs: { view: StyleTabs },
  report: { view: StyleReport },
  inline: { view: StyleInline, within: 'inline' },
  template: { view: StyleTemplate, within: 'template' },
}

/**
 * Renders the entries of the page or of a container. Do not read reactive state here. Otherwise Vue would
 * render the whole list again whenever data changes or an entry is hidden.
 */
export function EntryList({ list, within }: EntryListProps): VNode[] {
  return (list ?? []).map((entry) => {
    const { key, type } = entry
    // An inline row can contain no containers, and a template no further template. Such an entry is treated
    // as a widget. There is no widget with this type, so nothing is displayed.
    const container = within === 'inline' || within === type ? undefined : containers[type]
    if (!container) return h(StyleItem, { key, widget: entry, isInlineField: within === 'inline' })
    const children: ChildrenSlot['default'] = ({ list }) => [h(EntryList, { list, within: container.within })]
    return h(container.view, { key, element: entry }, { default: children })
  })
}

EntryList.props = ['list', 'within']
