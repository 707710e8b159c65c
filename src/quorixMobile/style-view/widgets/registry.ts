import { createLazyWidgetRegistry } from '@/quorixMobile/form-engine/runtime/widgetRegistry'
import type { StyleWidget } from '../core/types'
import type { StyleWidgetEntry } from './defineStyleWidget'

const entries = import.meta.glob<StyleWidgetEntry>('./*/entry.ts', { eager: true, import: 'default' })

/**
 * Finds the component for each type of widget. The code of a component is loaded when a page needs it for the
 * first time.
 */
export const styleWidgetRegistry = createLazyWidgetRegistry(Object.values(entries))

export const styleWidgetTypes = Object.values(entries).flatMap(({ types }) => types)

const entriesOfType = new Map(
  Object.values(entries).flatMap((entry) => entry.types.map((type) => [type, entry] as const)),
)

/**
 * Returns true if the widget has its own scroll area. The box of the widget must then be as high as its
 * container.
 */
export const fillsHeight = ({ type, options }: StyleWidget): boolean =>
  !!entriesOfType.get(type)?.fillsHeight?.(options)
