import { defineComponent, h, type PropType } from 'vue'
import { provideField } from '../../runtime/inject'
import type { LiveField } from '../../runtime/liveTypes'
import { renderWidget } from '../renderWidget'

const readings = new WeakMap<LiveField, LiveField>()

/**
 * Returns the same field in read-only mode, for a cell that only displays its value. For example, if the user
 * edits a row in the panel below it, the cells of the row itself are read-only.
 */
function readingOf(field: LiveField): LiveField {
  const known = readings.get(field)
  if (known) return known
  const reading = Object.create(field, {
    addorquery: { value: 'query' },
    setComponent: { value: () => {} },
  }) as LiveField
  readings.set(field, reading)
  return reading
}

/**
 * One cell of a table, which depends only on its own field. A later change of `isEditing` has no effect. To
 * change the mode, render the cell with another `key`.
 */
export const GridCell = defineComponent(
  (props: { field: LiveField; isEditing: boolean; label?: string }) => {
    const { field } = props
    const shown = props.isEditing ? field : readingOf(field)
    const mode = props.isEditing ? 'add-form' : 'query-form'
    provideField(shown)
    return () => {
      const { state, message } = field.check.verdict.value
      const isRequired = props.label && field.isRequired && 'is-required asterisk-left'
      return h('div', { class: ['el-form-item fm-grid-cell', mode, isRequired, state && `is-${state}`] }, [
        props.label && h('label', { class: 'el-form-item__label' }, props.label),
        h('div', { class: 'el-form-item__content' }, [
          renderWidget(shown),
          message && h('div', { class: 'el-form-item__error', role: 'alert' }, message),
        ]),
      ])
    }
  },
  {
    name: 'GridCell',
    props: {
      field: { type: Object as PropType<LiveField>, required: true },
      isEditing: { type: Boolean, required: true },
      label: { type: String, default: undefined },
    },
  },
)
