import { defineComponent, h, type PropType } from 'vue'
import { provideField } from '../../runtime/inject'
import type { LiveField } from '../../runtime/liveTypes'
import { renderWidget } from '../renderWidget'

const readings = new WeakMap<LiveField, LiveField>()

/**
 * Returns a read-only copy of a field, for a cell that only displays the value. For example, the cells of a
 * row are read-only while the user edits the row in a panel below it.
 */
function readingOf(field: LiveField): LiveField {
  const known = readings.get(field)
  if (known) return known
  const reading = Object.create(field, {
    addorquery: { value: 'query' },
    isEditing: { value: false },
    canEdit: { value: false },
    setComponent: { value: () => {} },
  }) as LiveField
  readings.set(field, reading)
  return reading
}

/**
 * One cell of a table. It is only rendered again when its own field changes. `isEditing` is read once, when
 * the cell is created. To switch between editing and reading, give the cell another `key`.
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
