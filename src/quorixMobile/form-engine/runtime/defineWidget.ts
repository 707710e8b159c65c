import type { Component } from 'vue'
import type { FormMode, FormWidget, LiveDefinition } from '../core/types'
import type { Field } from './types'

/** What every field widget declares; it reports with `update:modelValue`. Stored values come in any shape. */
export interface WidgetProps<OwnOptions = unknown> {
  modelValue?: unknown
  widget: FormWidget<OwnOptions>
  data: LiveDefinition
  addorquery: FormMode
  itemDisabled: boolean
}

/** Runs once for each field or cell, drawn or not, in its effect scope. What it gives becomes `field.logic`. */
export type FieldLogic = (field: Field) => unknown

export interface WidgetEntry {
  types: string[]
  load: () => Promise<{ default: Component }>
  /** What the type does besides drawing. It is fetched together with the widget. */
  loadLogic?: () => Promise<FieldLogic>
  /** The widget's properties and listeners, `fieldProps` unless given. Runs while drawing, so it is reactive. */
  props?: (field: Field) => Record<string, unknown>
  /** False leaves the widget out. */
  isDrawn?: (field: Field) => boolean
}

export const defineWidget = (entry: WidgetEntry) => entry

export const fieldProps = (field: Field) => ({
  modelValue: field.value,
  'onUpdate:modelValue': field.set,
  widget: field.widget,
  data: field.form.data,
  addorquery: field.addorquery,
  itemDisabled: field.itemDisabled,
})

/** For widgets that also raise `inputFocus`, `inputBlur` and `inputBlurChange`. */
export const textFieldProps = (field: Field) => ({
  ...fieldProps(field),
  onInputFocus: field.inputFocus,
  onInputBlur: field.inputBlur,
  onInputBlurChange: field.inputBlurChange,
})

/** For widgets that also take `choices`. */
export const choiceFieldProps = (field: Field) => ({ ...fieldProps(field), choices: field.choices })
