/**
 * A field of a search form, together with what the user has entered. The properties for the entered values
 * have the same names as in a `SearchCondition`.
 */
export interface SearchFieldMeta {
  /** The type of the field. Empty means a text. A field of an unknown type is not shown. */
  formKeyType?: string
  searchTitle: string
  /** The options of a select, radio or checkbox field. */
  wqspSelectOptionMetaList?: { label: string; value: string }[] | null
  /** Only for a field that links to a record: the dialog in which the user chooses the record. */
  attachment?: { dialogId?: string } | null
  searchValue?: string
  /** The first day of a period, as "YYYY-MM-DD". */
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

export const kindOfField = ({
  formKeyType,
}: SearchFieldMeta): 'people' | 'options' | 'text' | 'dates' | 'record' | undefined =>
  KINDS[formKeyType ?? '']
