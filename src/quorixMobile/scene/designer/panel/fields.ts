// Describes what the user can edit in the property panel. `PropertyForm` renders these entries.
import type { Component, InjectionKey } from 'vue'
import { valueAt, withValueAt } from '../../core/valueAt'

export interface Choice {
  text: string
  value: string | boolean
}

export type Control =
  | { kind: 'text'; placeholder?: string; rows?: number }
  /**
   * A number field. It stores the text that the user has typed. The minimum `least` only applies to the arrow
   * buttons.
   */
  | { kind: 'number'; least?: number; placeholder?: string }
  /** A length in pixels, stored as a number. */
  | { kind: 'pixels'; min: number; max: number; step?: number }
  | { kind: 'slider' }
  /** Stores true or false. If `choices` is set, stores the value of the choice `on` or `off` instead. */
  | { kind: 'switch'; choices?: [on: Choice, off: Choice] }
  /** `cleared` is the value that is stored when the user removes the colour. */
  | { kind: 'colour'; hasOpacity?: boolean; cleared?: string }
  | { kind: 'select' | 'buttons'; choices: Choice[] }
  | { kind: 'bold' }
  | { kind: 'richText'; height?: number }
  /** Stores the id of the picture's file, or its full address if `storesAddress` is set. */
  | { kind: 'picture'; storesAddress?: boolean }

export interface Field<Whole extends object> {
  /** Identifies the field in the form, so that it keeps the focus when other fields appear or disappear. */
  id: string
  label: string
  control: Control
  read: (whole: Whole) => unknown
  write: (whole: Whole, value: unknown) => Whole
  isLocked?: boolean
}

/** Several small controls in one row. The label of each control is displayed as a tooltip. */
export interface FieldLine<Whole extends object> {
  label: string
  fields: Field<Whole>[]
}

/** A section that the user can collapse. */
export interface Section<Whole extends object> {
  title: string
  entries: Entry<Whole>[]
  isOpen?: boolean
}

/**
 * The titles of the sections that the user has collapsed. They stay collapsed when another node is selected.
 */
export const foldedByUser: InjectionKey<Set<string>> = Symbol('foldedByUser')

/** A text that the user cannot edit. */
export interface Fact {
  id: string
  label: string
  text: string
  /** If set, a line in this colour is displayed before the text. */
  line?: string
}

/** A component for an entry that needs more than a field. It gets the props `whole` and `change`. */
export interface Part {
  id: string
  part: Component
}

export type Entry<Whole extends object> = Field<Whole> | FieldLine<Whole> | Section<Whole> | Fact | Part

export type Change<Whole extends object> = (edit: (whole: Whole) => Whole) => void

/** Creates a field for the value at a path of the edited object, such as "options.layoutType". */
export const field = <Whole extends object>(
  label: string,
  path: string,
  control: Control,
  isLocked = false,
): Field<Whole> => ({
  id: path,
  label,
  control,
  isLocked,
  read: (whole) => valueAt(whole, path),
  write: (whole, value) => withValueAt(whole, path, value),
})

/**
 * Returns the entries if the condition is true, otherwise an empty list. Use it for entries that only some
 * nodes have.
 */
export const when = <One>(condition: boolean, ...entries: One[]): One[] => (condition ? entries : [])
