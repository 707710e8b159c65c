import type { Component } from 'vue'
import type { Field } from './types'

/** Runs once for each field or cell, drawn or not, in its effect scope. What it gives becomes `field.logic`. */
export type FieldLogic = (field: Field) => unknown

export interface WidgetEntry {
  types: string[]
  load: () => Promise<{ default: Component }>
  /** What the type does besides drawing. It is fetched together with the widget. */
  loadLogic?: () => Promise<FieldLogic>
  /** The widget's properties and listeners: its `field`, unless given. Runs while drawing, so it is reactive. */
  props?: (field: Field) => Record<string, unknown>
  /** False leaves the widget out. */
  isDrawn?: (field: Field) => boolean
}

/** Unless the entry says otherwise, the widget is given its field, and nothing else. */
export const defineWidget = (entry: WidgetEntry): WidgetEntry => ({
  props: (field) => ({ field }),
  ...entry,
})
