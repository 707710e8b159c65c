import type { WidgetEntry } from '../runtime/defineWidget'
import { createWidgetRegistry } from '../runtime/widgetRegistry'

const entries = import.meta.glob<WidgetEntry>('./widgets/*/entry.ts', { eager: true, import: 'default' })

export const desktopWidgets = createWidgetRegistry(Object.values(entries))
