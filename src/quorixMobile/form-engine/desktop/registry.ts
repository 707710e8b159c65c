import type { WidgetEntry } from '../runtime/defineWidget'
import { createLazyWidgetRegistry } from '../runtime/widgetRegistry'

const entries = import.meta.glob<WidgetEntry>('./widgets/*/entry.ts', { eager: true, import: 'default' })

/** The field types of the desktop form. Each folder in `widgets/` adds its types with an `entry.ts`. */
export const desktopWidgets = createLazyWidgetRegistry(Object.values(entries))
