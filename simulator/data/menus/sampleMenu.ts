// To add a menu, add a file to this folder whose default export is a list of `MenuSeed`. The file needs no
// import: `menus.ts` finds it automatically.
import type { BusinessButton, ListButtonSet } from '@/quorixMobile/foundation/types/button'
import type { ColumnTitle, MenuMeta, ThirdComponent } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord, ChildRecordRow, FieldValues } from '@/quorixMobile/foundation/types/record'
import type { SampleForm } from './sampleForm'

export const APPLICATION_ID = 'app-sales'

/**
 * A record as the simulated backend stores it. The title, the names of people and the JSON texts are missing:
 * they are computed for every response.
 */
export interface StoredRecord extends Omit<
  BusinessRecord,
  'businessData' | 'showData' | 'keywordValue' | 'identityName' | 'organName'
> {
  values: FieldValues
  texts: FieldValues
  parentId?: string
  /** Set if the record was added to a target (a goal with a date): the id of the target. */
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
  /** The heading above this menu in the list of related menus. */
  group: string
  /** The field of a child record that links to the parent record. */
  linkKey?: string
  /**
   * Values that a new child record gets from its parent record. Each key is a field of the child, each value
   * the parent's field.
   */
  inherited?: Record<string, string>
  /**
   * The ids of the buttons for this menu's list on the page of the parent record. If undefined, the list has
   * all buttons.
   */
  buttonIds?: string[]
  /** The child records that the server proposes for a new parent record. */
  proposed?: ChildRecordRow[]
}

export interface SampleMenu {
  /** The unit whose gateway has this menu. If undefined, it is the first company. */
  enterpriseId?: string
  /** If set, the gateways of all units have this menu. */
  isServedEverywhere?: true
  meta: Omit<MenuMeta, 'formId' | 'erpApplicationId'>
  form: SampleForm
  /** The field whose value is the title of a record. */
  titleKey: string
  /**
   * The name of a field that contains people. In the list "my records", users see the records that they have
   * created, and the records that name them in this field.
   */
  ownerKey?: string
  columns: ColumnTitle[]
  searchForm?: SampleForm
  initializeUrl?: string
  buttons: { list: ListButtonSet; detail: BusinessButton[]; create: BusinessButton[] }
  children?: ChildMenu[]
  /**
   * The menus for texts that users write about a record, such as comments and reports. Each key is a type of
   * text, for example "1" for comments. Each value is a list of menu ids.
   */
  feedback?: Record<string, string[]>
  /** A component that pages show instead of the menu's records. */
  component?: ThirdComponent
  /**
   * The id of a menu that has a `component`. When a user quickly adds a record, the page shows this
   * component. If undefined, the page shows the related menus.
   */
  thirdComponentId?: string
}

export interface MenuSeed {
  menu: SampleMenu
  /** Returns the records, newest first. It is not called before the records are needed. */
  records?: () => SampleRecord[]
  /**
   * True if the menu has thousands of records. When the backend searches for a record, it searches these
   * menus last.
   */
  isLarge?: boolean
  /** The forms that the menu's configurable buttons open, by form id. */
  dynamicForms?: Record<string, SampleForm>
}

export const formIdOf = (menu: SampleMenu): string => menu.meta.menuId.replace('menu-', 'form-')

export const column = (titleKey: string, titleName: string): ColumnTitle => ({ titleKey, titleName })

/**
 * Creates a column for a value of the record itself, such as its creator. Columns for form fields are created
 * with `column`.
 */
export const systemColumn = (titleType: string, titleName: string): ColumnTitle => ({
  titleKey: titleType,
  titleType,
  titleName,
})

/** Returns the entry at `index`. After the last entry, counting continues at the first one. */
export const inTurn = <Entry>(entries: Entry[], index: number) => entries[index % entries.length] as Entry
