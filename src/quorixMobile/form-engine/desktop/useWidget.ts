import { computed, nextTick, onBeforeUpdate, onMounted } from 'vue'
import { cssSizeUnlessZero } from '@/common/ui/addUnit'
import type { WidgetOptions } from '../core/types'
import type { Field } from '../runtime/types'
import { EMPTY_MARK } from '../shared/storedValue'

/**
 * Returns the id that connects the control of a field with its label. Undefined in a table, because a cell
 * has no label of its own.
 */
export const controlIdOf = ({ scope, path }: Field): string | undefined =>
  scope.row ? undefined : `${scope.containerKey}-${path}`

/**
 * Returns what every desktop widget needs: the field's `value` for `v-model`, and a `state` that tells how to
 * display it. `read` converts the stored value, which may have any type, into the type that the widget works
 * with. Omit `read` if the widget accepts any value.
 */
export function useWidget<Own = unknown, Value = unknown>(
  field: Field,
  read = (stored: unknown) => stored as Value,
) {
  const options = field.widget.options as WidgetOptions & Own

  // True while the control is being rendered. Changes are then ignored: Element Plus may correct the value
  // during rendering, and only values that the user has entered may be stored.
  let isDrawing = true
  const endDrawing = () => void nextTick(() => (isDrawing = false))
  onMounted(endDrawing)
  onBeforeUpdate(() => {
    isDrawing = true
    endDrawing()
  })

  /** The getters of this object are reactive. */
  const state = {
    options,
    isInRow: Boolean(field.scope.row),
    /**
     * True if the widget displays a control, such as an input. The control may be disabled. False if the
     * widget displays the value as plain text.
     */
    get isEditing() {
      return field.isEditing
    },
    /**
     * True if the user may not change anything in this field: neither type into it nor, for example, add
     * files.
     */
    get isLocked() {
      return !field.canEdit
    },
    /** The text that a read-only field displays if it is empty. */
    get emptyText() {
      return options.isShowText ? '' : EMPTY_MARK
    },
    get width() {
      return field.scope.row ? '100%' : cssSizeUnlessZero(options.width)
    },
    /** The attributes of the Element Plus control, for `v-bind`. */
    get control() {
      return {
        id: controlIdOf(field),
        disabled: state.isLocked,
        placeholder: options.placeholder,
        style: { width: state.width },
      }
    },
  }

  const value = computed({
    get: () => read(field.value),
    set(entered) {
      if (!isDrawing && !state.isLocked) field.set(entered)
    },
  })
  return { value, state }
}

export type WidgetState<Own = unknown> = ReturnType<typeof useWidget<Own>>['state']
