// To add a menu, describe it in a file of this folder and name it in menus.ts. The services do the rest.
import type { BusinessButton, ListButtonSet } from '@/quorixMobile/foundation/types/button'
import type { ColumnTitle, MenuMeta, ThirdComponent } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord, FieldValues } from '@/quorixMobile/foundation/types/record'
import type { SampleForm } from './sampleForm'

export const APPLICATION_ID = 'app-sales'

/** A record as the backend keeps it; the title and the JSON texts are worked out for each answer. */
export interface StoredRecord extends Omit<BusinessRecord, 'businessData' | 'showData' | 'keywordValue'> {
  values: FieldValues
  texts: FieldValues
  parentId?: string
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
}

export interface SampleMenu {
  meta: Omit<MenuMeta, 'formId' | 'erpApplicationId'>
  form: SampleForm
  /** The field that gives a record its title. */
  titleKey: string
  columns: ColumnTitle[]
  searchForm?: SampleForm
  initializeUrl?: string
  buttons: { list: ListButtonSet; detail: BusinessButton[]; create: BusinessButton[] }
  children?: ChildMenu[]
  /** By relation type, the menus that may hold the comments, reports and the like of its records. */
  feedback?: Record<string, string[]>
  /** Shown in place of records. */
  component?: ThirdComponent
}

export const formIdOf = (menu: SampleMenu) => menu.meta.menuId.replace('menu-', 'form-')

export const column = (titleKey: string, titleName: string): ColumnTitle => ({ titleKey, titleName })

/** For a value of the record itself, such as its creator, and not of one of its fields. */
export const systemColumn = (titleType: string, titleName: string): ColumnTitle => ({
  titleKey: titleType,
  titleType,
  titleName,
})

const FIXED_TODAY = Date.UTC(2025, 5, 18)

/** A day near the fixed "today" of the samples, so that tests and screenshots never change. */
export const sampleDay = (offset: number) =>
  new Date(FIXED_TODAY + offset * 86_400_000).toISOString().slice(0, 10)

/** The entry for the nth record, starting over at the end of the list. */
export const inTurn = <Entry>(entries: Entry[], index: number) => entries[index % entries.length] as Entry
