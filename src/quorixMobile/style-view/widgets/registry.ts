import { createWidgetRegistry } from '@/quorixMobile/form-engine/runtime/widgetRegistry'
import type { StyleWidget } from '../core/types'
import type { StyleWidgetEntry } from './defineStyleWidget'

const entries = import.meta.glob<StyleWidgetEntry>('./*/entry.ts', { eager: true, import: 'default' })

export const styleWidgetRegistry = createWidgetRegistry(Object.values(entries))

export const styleWidgetTypes = Object.values(entries).flatMap(({ types }) => types)

const entriesOfType = new Map(
  Object.values(entries).flatMap((entry) => entry.types.map((type) => [type, entry] as const)),
)

export const fillsHeight = ({ type, options }: StyleWidget) =>
  !!entriesOfType.get(type)?.fillsHeight?.(options)
