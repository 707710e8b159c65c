import { defineComponent, h, type PropType } from 'vue'
import { provideField } from '../../runtime/inject'
import type { LiveField } from '../../runtime/liveTypes'
import { drawWidget } from '../drawWidget'

const readings = new WeakMap<LiveField, LiveField>()

/** The same field for a reader: a row's cells show their values while its panel edits them. */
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

/** One cell, which reads only its own field. It is drawn anew with another `key` when it changes its mode. */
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
          drawWidget(shown),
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
