import { computed, markRaw } from 'vue'
import { hasTopLabels } from '../../core/layout'
import type { WidgetProps } from '../../runtime/defineWidget'

/** What a widget's properties say about how to draw it. One lasting object, so handing it down redraws nothing. */
export class FieldView<Own = unknown> {
  readonly props: WidgetProps<Own>

  constructor(props: WidgetProps<Own>) {
    this.props = props
    markRaw(this)
  }

  get name() {
    return this.props.widget.name ?? ''
  }

  get options() {
    return this.props.widget.options
  }

  /** The top-label layout; otherwise the field is a cell. */
  get isTop() {
    return hasTopLabels(this.props.data.config)
  }

  /** The cells of a "topLabel" form behave as cells, with their names above. */
  get isLabelBeside() {
    return !this.isTop && this.props.data.config.mobileLabelPosition !== 'topLabel'
  }

  /** The control is shown, perhaps disabled; otherwise the read-only display. */
  get isEditing() {
    return this.props.addorquery === 'add'
  }

  get isDisabled() {
    return this.props.itemDisabled
  }

  get canEdit() {
    return this.isEditing && !this.isDisabled
  }
}

/**
 * The field and its value in the shape that the widget works with: `read` makes that of whatever is stored.
 * Only assigning reports a value, so merely showing a record never changes it.
 */
export function useFieldValue<Value, Own>(
  props: WidgetProps<Own>,
  emit: (event: 'update:modelValue', value: Value) => void,
  read: (stored: unknown) => Value,
) {
  const value = computed({
    get: () => read(props.modelValue),
    set: (changed) => emit('update:modelValue', changed),
  })
  return { field: new FieldView(props), value }
}
