import { h, type VNode } from 'vue'
import type { LiveField } from '../runtime/liveTypes'
import MissingWidget from './MissingWidget.vue'
import { mobileWidgets } from './registry'

function renderWidget(field: LiveField): VNode | null {
  const { widget } = field
  const entry = mobileWidgets.entryOf(widget.type)
  if (!entry || entry.isDrawn?.(field) === false) return null
  const component = mobileWidgets.componentOf(entry)
  if (component) return h(component, { ...entry.props?.(field), ref: field.setComponent })
  return h(MissingWidget, { widget })
}

/**
 * Renders the widget of a field. If the administrator has written a note for the user, the note is displayed
 * above or below the widget.
 */
export function MobileElementItem({ field }: { field: LiveField }): VNode {
  const { options } = field.widget
  if (options.remindFlag !== '1' || !options.remindContent) return h('div', [renderWidget(field)])
  const tip = h('p', { class: 'wq__form-item-tip' }, ` ${options.remindContent} `)
  return options.remindPosition === '1'
    ? h('div', { class: 'wq__form-item-tip-top' }, [tip, renderWidget(field)])
    : h('div', { class: 'wq__form-item-tip-bottom' }, [renderWidget(field), tip])
}
