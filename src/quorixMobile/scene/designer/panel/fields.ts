// How the panel describes what can be edited. `PropertyForm` draws it.
import type { Component, InjectionKey } from 'vue'
import { valueAt, withValueAt } from '../../core/valueAt'

export interface Choice {
  text: string
  value: string | boolean
}

export type Control =
  | { kind: 'text'; placeholder?: string; rows?: number }
  /** Stores what was typed, as text; only the arrows keep to `least`. */
  | { kind: 'number'; least?: number; placeholder?: string }
  /** A length, stored as a number. */
  | { kind: 'pixels'; min: number; max: number; step?: number }
  | { kind: 'slider' }
  /** Stores true and false, unless it has choices: the one for on, then the one for off. */
  | { kind: 'switch'; choices?: [on: Choice, off: Choice] }
  /** `cleared` is stored for no colour. */
  | { kind: 'colour'; hasOpacity?: boolean; cleared?: string }
  | { kind: 'select' | 'buttons'; choices: Choice[] }
  | { kind: 'bold' }
  | { kind: 'richText'; height?: number }
  /** Stores the file's id, or its whole address. */
  | { kind: 'picture'; storesAddress?: boolean }

export interface Field<Whole extends object> {
  /** Its place in the form, where the focus stays while others come and go. */
  id: string
  label: string
  control: Control
  read: (whole: Whole) => unknown
  write: (whole: Whole, value: unknown) => Whole
  isLocked?: boolean
}

/** Small controls in one line, each of which says its label when the pointer rests on it. */
export interface FieldLine<Whole extends object> {
  label: string
  fields: Field<Whole>[]
}

/** Folds under its title. */
export interface Section<Whole extends object> {
  title: string
  entries: Entry<Whole>[]
  isOpen?: boolean
}

/** The titles of sections that the user has folded: they stay folded for the next node. */
export const foldedByUser: InjectionKey<Set<string>> = Symbol('foldedByUser')

/** Only says something. */
export interface Fact {
  id: string
  label: string
  text: string
  /** The colour of a line that is drawn before the text. */
  line?: string
}

/** With code of its own. Takes `whole` and `change`, as the form does. */
export interface Part {
  id: string
  part: Component
}

export type Entry<Whole extends object> = Field<Whole> | FieldLine<Whole> | Section<Whole> | Fact | Part

export type Change<Whole extends object> = (edit: (whole: Whole) => Whole) => void

/** A field whose value lies at this path. */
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

/** For lists that depend on what is edited. */
export const when = <One>(condition: boolean, ...entries: One[]) => (condition ? entries : [])
