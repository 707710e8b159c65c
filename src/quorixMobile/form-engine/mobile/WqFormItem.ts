import { h, type VNode } from 'vue'
import { isUnlabelledOnMobile } from '../core/layout'
import type { LiveField } from '../runtime/liveTypes'
import { errorLine } from './errorLine'
import { MobileElementItem } from './MobileElementItem'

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
