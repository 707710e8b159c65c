import { h, type VNode } from 'vue'
import { isUnlabelledOnMobile } from '../core/layout'
import type { LiveField } from '../runtime/liveTypes'
import { errorLine } from './errorLine'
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
function MobileElementItem({ field }: { field: LiveField }): VNode {
  const { options } = field.widget
  if (options.remindFlag !== '1' || !options.remindContent) return h('div', [renderWidget(field)])
  const tip = h('p', { class: 'wq__form-item-tip' }, ` ${options.remindContent} `)
  return options.remindPosition === '1'
    ? h('div', { class: 'wq__form-item-tip-top' }, [tip, renderWidget(field)])
    : h('div', { class: 'wq__form-item-tip-bottom' }, [renderWidget(field), tip])
}

function classesOf({ widget: { type, options }, form, scope, check, isRequired }: LiveField) {
  const { state } = check.verdict.value
  const size = form.data.config.buttonSize
  const hasNoLabel = options.hideLabel || (options.isLabelWidth && Number(options.labelWidth) === 0)
  return [
    'wq-form-item',
    options.customClass,
    state && `is-${state}`,
    isRequired && 'is-required',
    size && `wq-form-item--${size}`,
    hasNoLabel && type !== 'innerbusiness' && 'no-label-form-item',
    isUnlabelledOnMobile(type) && 'no-label-form-item-type',
    scope.addorquery === 'query' && 'form-query-model',
  ]
}

/**
 * Renders the widget of a field and, if the value is invalid, the error message. The widget itself renders
 * the label.
 */
export function WqFormItem({ field }: { field: LiveField }): VNode {
  const { message } = field.check.verdict.value
  return h('div', { class: classesOf(field) }, [
    h('div', { class: 'wq-form-item__content' }, [
      MobileElementItem({ field }),
      message ? errorLine(message) : null,
    ]),
  ])
}
