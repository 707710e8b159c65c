import { defineComponent, h, type PropType, type VNode } from 'vue'
import { provideField } from '../runtime/inject'
import type { LiveField } from '../runtime/liveTypes'
import WidgetRetry from '../shared/WidgetRetry.vue'
import { desktopWidgets } from './registry'

/**
 * Returns true if the field currently renders nothing, such as a button that is not meant for the form's
 * mode.
 */
export const widgetDeclinesToRender = (field: LiveField): boolean =>
  desktopWidgets.entryOf(field.widget.type)?.isDrawn?.(field) === false

/**
 * Renders the control of a field. Returns null if the field's type does not exist on the desktop, or renders
 * nothing. If the code of the type could not be loaded, a retry button is rendered.
 */
export function renderWidget(field: LiveField): VNode | null {
  const { widget } = field
  const entry = desktopWidgets.entryOf(widget.type)
  if (!entry || widgetDeclinesToRender(field)) return null
  const component = desktopWidgets.componentOf(entry)
  if (component) return h(component, { ...entry.props?.(field), ref: field.setComponent })
  return h(WidgetRetry, { load: () => desktopWidgets.loadWidgets([widget.type]) })
}

/**
 * Renders a field without label and error message. Used for the cells of tables, and in templates that
 * administrators write.
 */
export const WqspFormGenerateElementItem = defineComponent(
  (props: { field: LiveField }) => {
    provideField(props.field)
    return () => renderWidget(props.field)
  },
  {
    name: 'WqspFormGenerateElementItem',
    props: { field: { type: Object as PropType<LiveField>, required: true } },
  },
)
