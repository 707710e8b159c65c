import { defineComponent, h, type PropType } from 'vue'
import { addUnit } from '@/common/ui/addUnit'
import { isSubForm } from '../core/definition'
import { isHiddenAsEmpty } from '../core/hiddenAsEmpty'
import { hasTopLabelsOnMobile, isUnlabelledOnMobile } from '../core/layout'
import type { FormWidget } from '../core/types'
import { isShown } from '../core/visibility'
import { provideField } from '../runtime/inject'
import type { LiveField } from '../runtime/liveTypes'
import { WqFormItem } from './WqFormItem'

/** The style sheets of administrators use these class names, so they must not change. */
function classesOf({ widget, form, scope }: LiveField) {
  const { config } = form.data
  const isField = !isUnlabelledOnMobile(widget.type)
  const isLabelOnTop = isField && hasTopLabelsOnMobile(config)
  const isEditing = scope.addorquery === 'add'
  return [
    `fm-form-item wqsp-mobile-form-van wqsp-mobile-form-item fm-model-${widget.type}`,
    isEditing ? 'add-form' : 'query-form wqsp-mobile-form-item-query',
    isField && 'fm-form-item-field-level',
    isField && isEditing && !isLabelOnTop && 'under-line',
    isLabelOnTop && 'wqsp-m-field-top-item',
    isLabelOnTop && config.mobileBottomLine && 'mobile-bottom-line',
    isSubForm(widget) && 'fm-form-item-table fm-form-item-block-level',
  ]
}

function styleOf({ widget, form, scope }: LiveField) {
  const { options } = widget
  const isHidden = scope.row ? options.isHide : !isShown(widget, form)
  return {
    display: isHidden ? 'none' : undefined,
    backgroundColor: options.backgroundColor,
    '--fm-label-width': options.isLabelWidth ? addUnit(options.labelWidth) : undefined,
  }
}

const drawDivider = ({ name, options }: FormWidget) =>
  h('div', { class: ['wq-form-divider', `is-${options.contentPosition ?? 'center'}`] }, [
    name ? h('div', { class: 'divider-title' }, name) : null,
  ])

/**
 * One field of the phone form. `WqFormItem` and `MobileElementItem` are called as functions instead of being
 * mounted as components. This way each field needs fewer component instances, and long forms open faster.
 */
export const MobileFormItem = defineComponent(
  (props: { field: LiveField }) => {
    provideField(props.field)
    return () => {
      const { field } = props
      const { widget } = field
      const { row } = field.scope
      if (!row && isHiddenAsEmpty(widget, field.form)) return null
      const root = {
        class: classesOf(field),
        style: styleOf(field),
        // The id of a table cell also contains the key of the table, because a field outside the table may
        // have the same `model`.
        'data-id': row ? `${row.table.widget.model}.${widget.model}` : widget.model,
        onClick: field.links.retryOptions,
      }
      return h('div', root, [widget.type === 'divider' ? drawDivider(widget) : WqFormItem({ field })])
    }
  },
  { name: 'MobileFormItem', props: { field: { type: Object as PropType<LiveField>, required: true } } },
)
