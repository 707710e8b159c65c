// The forms that the benchmark measures. The form engine can build all of them. Some are also written by hand
// with Vant or Element Plus, to compare their speed with that of the form engine.
const KINDS = [
  'text',
  'textarea',
  'digit',
  'stepper',
  'switch',
  'radio',
  'checkboxes',
  'rate',
  'pick',
  'date',
] as const
export type Kind = (typeof KINDS)[number]

export interface BenchField {
  kind: Kind
  name: string
  label: string
  start: unknown
  /** Fields that are empty at the start are required. All other fields are optional. */
  isRequired: boolean
}

export const OPTIONS = ['甲', '乙', '丙']

const STARTS: Partial<Record<Kind, unknown>> = { stepper: 1, switch: false, rate: 0, checkboxes: [] }

const fieldsOf = (length: number, kinds: readonly Kind[]) =>
  Array.from({ length }, (_, index): BenchField => {
    const kind = kinds[index % kinds.length] ?? 'text'
    const isRequired = !['stepper', 'switch', 'rate'].includes(kind)
    return { kind, name: `f${index}`, label: `字段 ${index}`, start: STARTS[kind] ?? '', isRequired }
  })

export const forms = {
  text50: fieldsOf(50, ['text']),
  text200: fieldsOf(200, ['text']),
  text500: fieldsOf(500, ['text']),
  mixed50: fieldsOf(50, KINDS),
}
export type FormName = keyof typeof forms

/** The forms that are also built by hand. */
export const COMPARED_FORMS: FormName[] = ['text200', 'mixed50']

export interface MountedForm {
  read(name: string): unknown
  /** Validates the form, shows the error messages, and returns the number of invalid fields. */
  validate(): Promise<number>
}

/** Loads the code that a form needs, and returns the function that mounts the form. */
export type Contender = (form: FormName) => Promise<(host: Element) => MountedForm>
