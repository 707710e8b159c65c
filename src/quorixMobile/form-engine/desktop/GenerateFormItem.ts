import { defineComponent, h, type PropType } from 'vue'
import 'element-plus/es/components/form-item/style/css'
import { isSubForm } from '../core/definition'
import { addUnit } from '../core/layout'
import type { FormWidget } from '../core/types'
import { isShown } from '../core/visibility'
import { provideField } from '../runtime/inject'
import type { LiveField } from '../runtime/liveTypes'
import { drawWidget } from './drawWidget'
import { kitSize } from './kitSize'
import { controlIdOf } from './useWidget'

const LAYOUT_ONLY = ['blocktitle', 'notice', 'imgnotice', 'table']

const reminderOf = ({ options }: FormWidget) =>
  options.remindFlag === '1' && options.remindContent
    ? { text: options.remindContent, side: options.remindPosition === '1' ? 'top' : 'bottom' }
    : undefined

/** Designers' style sheets count on these names, and on those of the kit. */
function itemClasses({ widget, scope }: LiveField) {
  const { options } = widget
  const reminder = reminderOf(widget)
  return [
    'fm-form-item generate-form-item-container wq_cst-form-item',
    scope.addorquery === 'add' ? 'add-form' : 'query-form',
    isSubForm(widget) && 'fm-form-item-table',
    reminder && `wq_web_form-item-tip-${reminder.side}`,
    options.inputAlignRight && 'wq_web_form-item-content-right',
    options.labelAlign && `wq_web_form-item-label-${options.labelAlign}`,
  ]
}

function itemStyle({ widget: { options }, form }: LiveField, isHidden: boolean) {
  const wrapWidth = form.data.config.layoutType === 'wrap' ? options.wrapWidth : undefined
  return {
    display: isHidden ? 'none' : undefined,
    width: addUnit(form.designType === 'search' ? options.searchWidth : wrapWidth),
    backgroundColor: options.backgroundColor,
    '--fm-label-width': options.isLabelWidth ? addUnit(options.labelWidth) : undefined,
  }
}

function kitItemClasses({ widget: { type, options }, form, scope, check, isRequired }: LiveField) {
  const { state } = check.verdict.value
  const { buttonSize, labelPosition } = form.data.config
  return [
    'el-form-item asterisk-left',
    `el-form-item--${kitSize(buttonSize)}`,
    `el-form-item--label-${labelPosition || 'right'}`,
    type !== 'text' && options.customClass,
    state && `is-${state}`,
    isRequired && 'is-required',
    options.isLabelWidth && Number(options.labelWidth) === 0 && 'no-label-form-item',
    scope.addorquery === 'query' && 'form-query-model',
    LAYOUT_ONLY.includes(type) && 'type-judge',
  ]
}

/**
 * One field with its label, message and reminder. It looks like the kit's form item but is none: that one would
 * validate for itself, and costs as much as all the rest of a field.
 */
export const GenerateFormItem = defineComponent(
  (props: { field: LiveField }) => {
    provideField(props.field)
    return () => {
      const { field } = props
      const { widget, form } = field
      const { message } = field.check.verdict.value
      const hasLabel = !widget.options.hideLabel && !LAYOUT_ONLY.includes(widget.type)
      const reminder = reminderOf(widget)
      const tip = reminder && h('div', { class: 'wq_web_form-item-tip' }, reminder.text)

      const kitItem = h('div', { class: kitItemClasses(field) }, [
        hasLabel && h('label', { class: 'el-form-item__label', for: controlIdOf(field) }, widget.name),
        h('div', { class: 'el-form-item__content' }, [
          drawWidget(field),
          message && h('div', { class: 'el-form-item__error', role: 'alert' }, message),
        ]),
      ])
      const root = {
        class: itemClasses(field),
        style: itemStyle(field, !isShown(widget, form)),
        'data-id': widget.model,
        onClick: field.retryOptions,
      }
      return h('div', root, [reminder?.side === 'top' && tip, kitItem, reminder?.side === 'bottom' && tip])
    }
  },
  {
    name: 'GenerateFormItem',
    props: { field: { type: Object as PropType<LiveField>, required: true } },
  },
)
