import type { WidgetEntry } from '../runtime/defineWidget'
import { createLazyWidgetRegistry } from '../runtime/widgetRegistry'

const entries = import.meta.glob<WidgetEntry>('./widgets/*/entry.ts', { eager: true, import: 'default' })

export const mobileWidgets = createLazyWidgetRegistry(Object.values(entries))
