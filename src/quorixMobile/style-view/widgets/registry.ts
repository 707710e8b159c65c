import { createWidgetRegistry } from '@/quorixMobile/form-engine/runtime/widgetRegistry'
import type { StyleWidgetEntry } from './defineStyleWidget'

const entries = import.meta.glob<StyleWidgetEntry>('./*/entry.ts', { eager: true, import: 'default' })

export const styleWidgetRegistry = createWidgetRegistry(Object.values(entries))

export const styleWidgetTypes = Object.values(entries).flatMap(({ types }) => types)
