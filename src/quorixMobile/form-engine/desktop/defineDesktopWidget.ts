import type { WidgetEntry } from '../runtime/defineWidget'

/** Unless the entry says otherwise, the widget is given its field, and nothing else. */
export const defineDesktopWidget = (entry: WidgetEntry): WidgetEntry => ({
  props: (field) => ({ field }),
  ...entry,
})
