// The inner side of the form and its fields: for shells, containers and sub-form tables.
import type { Scripts } from '@/quorixMobile/designers-code/scripts'
import type { FormWidget } from '../core/types'
import type { FieldLogic } from './defineWidget'
import type { LiveTable } from './rows/liveTable'
import type { Causes, Field, FieldLinks, FieldScope, Form } from './types'
import type { Check, Validator } from './validator'

export interface LiveForm extends Form {
  /** A new one draws the form afresh. */
  readonly formKey: string
  readonly formStyleKey: string
  /** By the model of a grid: the evaluation that shows and hides it. */
  readonly bindDisplayFields: Record<string, { readonly model: string } | undefined>
  readonly validator: Validator<LiveField>
  /** The containers, outermost first, and then the field that the user is being led to. */
  readonly revealed: readonly FormWidget[]
  compileTemplate: Scripts['compileTemplate']
  fieldOf(widget: FormWidget): LiveField | undefined
  /** Nothing for a type without logic; else a reactive getter, which gives nothing until the code is there. */
  logicOf(type: string): (() => FieldLogic | undefined) | undefined
  /** As `waitFor`, but for longer: without the answer there is half of a choice, and `getData` rejects. */
  readonly waitForChoice: (request: Promise<unknown>) => void
  /** Makes `getData` wait for the reactions to a change. */
  afterUpdate(react: () => void): void
}

export interface LiveScope extends FieldScope {
  readonly validator: Validator<LiveField>
  /** A field noticed that its value changed, whoever changed it. */
  noteChange?(model: string, isInPlace: boolean): void
}

export interface FieldPlace {
  form: LiveForm
  scope: LiveScope
  /** The place in the page; a cell has that of its table. */
  rank: number
  /** Whether the field takes part in validation. */
  isChecked: () => boolean
}

export type CreateField = (widget: FormWidget, place: FieldPlace) => LiveField

export interface LiveField extends Field {
  readonly rank: number
  readonly check: Check
  readonly isRequired: boolean
  /** Not reactive. */
  readonly isUploading: boolean
  readonly retryOptions: FieldLinks['retryOptions']
  /** Asks again for what the choice was to bring along and did not. */
  readonly retryBrought: () => void
  /** What the choice brings along is still on its way. */
  readonly isAwaiting: boolean
  /** Asks for all that the present choice brings along. */
  readonly chooseAgain: (causes: Causes) => void
  readonly links: FieldLinks
  /** The rows of a "table" or "innerbusiness" field. */
  readonly table: LiveTable | undefined
  /** Something changed deeper inside the value than the field watches. */
  noteInnerChange(): void
  /** The mounted widget. */
  readonly component: object | undefined
  readonly setComponent: (component: object | null) => void
}
