/** A field of a search form, with what has been entered into it: the keys of a `SearchCondition`. */
export interface SearchFieldMeta {
  /** Empty for a text. A kind that is not known shows nothing. */
  formKeyType?: string
  searchTitle: string
  /** The options of a select, radio or checkbox field. */
  wqspSelectOptionMetaList?: { label: string; value: string }[] | null
  /** Of a field that links to a record: the dialog that lists the records. */
  attachment?: { dialogId?: string } | null
  searchValue?: string
  /** "YYYY-MM-DD". */
  rangeStart?: string
  rangeEnd?: string
  /** The ids of the chosen record or people. */
  checkedList?: string[]
}

export const NOTHING_ENTERED = { searchValue: '', rangeStart: '', rangeEnd: '', checkedList: [] }

const KINDS: Record<string, 'text' | 'options' | 'record' | 'dates' | 'people' | undefined> = {
  '': 'text',
  input: 'text',
  select: 'options',
  radio: 'options',
  checkbox: 'options',
  businessinput: 'record',
  date: 'dates',
  user: 'people',
}

export const kindOfField = ({ formKeyType }: SearchFieldMeta) => KINDS[formKeyType ?? '']
