// To add a menu, add a file to this folder whose default export is a list of `MenuSeed`; it is found by itself.
import type { BusinessButton, ListButtonSet } from '@/quorixMobile/foundation/types/button'
import type { ColumnTitle, MenuMeta, ThirdComponent } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord, FieldValues } from '@/quorixMobile/foundation/types/record'
import type { SampleForm } from './sampleForm'

export const APPLICATION_ID = 'app-sales'

/** A record as the backend keeps it; the title, the names and the JSON texts are worked out for each answer. */
export interface StoredRecord extends Omit<
  BusinessRecord,
  'businessData' | 'showData' | 'keywordValue' | 'identityName' | 'organName'
> {
  values: FieldValues
  texts: FieldValues
  parentId?: string
  /** The target item that it was added to. */
  targetId?: string
  labelIds: string[]
}

export interface SampleRecord extends Partial<Omit<StoredRecord, 'texts'>> {
  id: string
  values: FieldValues
  createDate: string
}

export interface ChildMenu {
  menuId: string
  /** The heading under which the sheet of related menus shows it. */
  group: string
  /** The child's field that links to the parent. */
  linkKey?: string
  /** From a field of the child to the parent's field that fills it. */
  inherited?: Record<string, string>
  /** What its section under the parent offers, where that is not everything. */
  buttonIds?: string[]
}

export interface SampleMenu {
  /** The unit whose gateway serves it; the first company when not given. */
  enterpriseId?: string
  /** Every unit's gateway serves it. */
  isServedEverywhere?: true
  meta: Omit<MenuMeta, 'formId' | 'erpApplicationId'>
  form: SampleForm
  /** The field that gives a record its title. */
  titleKey: string
  /** Whoever stands in this field has the record among their own, as its author has. */
  ownerKey?: string
  columns: ColumnTitle[]
  searchForm?: SampleForm
  initializeUrl?: string
  buttons: { list: ListButtonSet; detail: BusinessButton[]; create: BusinessButton[] }
  children?: ChildMenu[]
  /** By relation type, the menus that may hold the comments, reports and the like of its records. */
  feedback?: Record<string, string[]>
  /** Shown in place of records. */
  component?: ThirdComponent
  /** The menu whose component the quick add page shows, in place of the related menus. */
  thirdComponentId?: string
}

export interface MenuSeed {
  menu: SampleMenu
  /** Newest first; made when they are first asked for. */
  records?: () => SampleRecord[]
  /** Thousands of records: it is searched last. */
  isLarge?: boolean
  /** The forms that its configurable buttons open, by their ids. */
  dynamicForms?: Record<string, SampleForm>
}

export const formIdOf = (menu: SampleMenu) => menu.meta.menuId.replace('menu-', 'form-')

export const column = (titleKey: string, titleName: string): ColumnTitle => ({ titleKey, titleName })

/** For a value of the record itself, such as its creator, and not of one of its fields. */
export const systemColumn = (titleType: string, titleName: string): ColumnTitle => ({
  titleKey: titleType,
  titleType,
  titleName,
})

/** The entry for the nth record, starting over at the end of the list. */
export const inTurn = <Entry>(entries: Entry[], index: number) => entries[index % entries.length] as Entry
