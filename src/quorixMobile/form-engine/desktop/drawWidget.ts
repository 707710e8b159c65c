import { defineComponent, h, type PropType, type VNode } from 'vue'
import { provideField } from '../runtime/inject'
import type { LiveField } from '../runtime/liveTypes'
import WidgetRetry from '../shared/WidgetRetry.vue'
import { desktopWidgets } from './registry'

/** Such as a button that is not meant for the form's mode. */
export const isLeftOut = (field: LiveField) =>
  desktopWidgets.entryOf(field.widget.type)?.isDrawn?.(field) === false

/** The widget of a field; nothing for a type that has none yet. */
export function drawWidget(field: LiveField): VNode | null {
  const { widget } = field
  const entry = desktopWidgets.entryOf(widget.type)
  if (!entry || isLeftOut(field)) return null
  const component = desktopWidgets.componentOf(entry)
  if (component) return h(component, { ...entry.props?.(field), ref: field.setComponent })
  return h(WidgetRetry, { load: () => desktopWidgets.loadWidgets([widget.type]) })
}

/** A field without label and message: for the cells of tables, and for designers' templates. */
export const WqspFormGenerateElementItem = defineComponent(
  (props: { field: LiveField }) => {
    provideField(props.field)
    return () => drawWidget(props.field)
  },
  {
    name: 'WqspFormGenerateElementItem',
    props: { field: { type: Object as PropType<LiveField>, required: true } },
  },
)
