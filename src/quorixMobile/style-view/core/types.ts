// What the page designer stores, and what the runtime makes of it.
import type { Page } from '@/common/types/envelope'
import type { DataSource, DataSourceParam } from '@/quorixMobile/designers-code/dataSource'
import type { SortColumn } from '@/quorixMobile/foundation/types/query'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

export type StyleDataSource = DataSource
export type { DataSourceParam }

/** The designer stores a number, or a text that holds one. */
export type Size = number | string

/** Any record of settings. A reader names those that it uses in a type of its own. */
export type StyleOptions = Record<string, unknown>

export interface SearchColumn {
  searchKey: string
  searchValue?: string
  /** The value is the page parameter named by `dynamicKey`. */
  dynamicFlag?: boolean
  dynamicKey?: string
}

export interface VisibilityOptions {
  hidden?: boolean
  /** Only on shared pages, or never on them. */
  shareShow?: boolean
  shareHidden?: boolean
  /** Shown and hidden by a rule over `customHiddenModel`. */
  customHidden?: boolean
  customHiddenModel?: string
  /** "2": shown while the source has data; otherwise hidden while it has. */
  customHiddenType?: string
  /** What the rule names: "2" a data source, "3" a page parameter, "4" a condition; otherwise a model. */
  customHiddenGetType?: string
  /** The user's own choice is stored on the server. */
  cacheHidden?: boolean
}

export interface DataOptions {
  /** "1" static, "2" a data source, "3" (or none) and "5" records, "4" the page's menu, "6" page parameters. */
  initDataType?: string
  remoteDataSource?: string
  /** "1" one record, "2" `listNumber` records, "3" pages of `pageSize`, "4" the page's own record. */
  loadType?: string
  /** The menu and its record type. */
  componentBusinessId?: string
  componentInstantRoute?: string
  /** "2": only children of the page's record. */
  businessType?: string
  listNumber?: Size
  pageSize?: Size
  sortColumnList?: SortColumn[]
  searchColumn?: SearchColumn[]
  command?: string
}

/** What every entry may have. */
export interface ItemOptions extends VisibilityOptions, DataOptions, StyleOptions {
  customClass?: string
  width?: Size
  height?: Size
  inlineFlex?: boolean
  inlineWidth?: Size
}

/** A column of a grid, or a cell of a report. */
export interface StyleColumn {
  key?: string
  list?: StyleWidget[]
  options?: StyleOptions
}

export interface StyleTab {
  name: string
  label?: string
  icon?: string
  list?: StyleWidget[]
  /** Shows the number at the path `dataSourceKey` of the source's answer. */
  showSum?: boolean
  remoteDataSource?: string
  dataSourceKey?: string
  more?: StyleOptions
}

/** A container or an item. `OwnOptions` are the settings of its type. */
export interface StyleWidget<OwnOptions = unknown> {
  type: string
  key: string
  /** Its name within the page. */
  model: string
  name?: string
  options: ItemOptions & OwnOptions
  /** Of a custom item: the name of its component. */
  el?: string
  events?: { onChange?: string }
  columns?: StyleColumn[]
  tabs?: StyleTab[]
  rows?: { columns?: StyleColumn[] }[]
  list?: StyleWidget[]
}

export interface StyleConfig extends StyleOptions {
  backgroundColor?: string
  backgroundImage?: string
  dataSource?: StyleDataSource[]
  eventScript?: { key: string; func?: string }[]
  styleSheets?: string
  /** Sent when the page's record is read. */
  command?: string
  initParams?: {
    menuId?: string
    menuInstantRoute?: string
    titleName?: string
    detailsLink?: { menuId?: string; componentId?: string }[]
    currentNavigationId?: string
  }
  webTitle?: string
  webDesc?: string
}

export interface StyleDefinition {
  list?: StyleWidget[]
  config?: StyleConfig
}

/** The page parameters. Routes and links add keys of their own. */
export interface ObjectParam extends Record<string, unknown> {
  /** "1" list page, "2" record page, "3" (or none) index page. */
  styleType?: string
  /** "1" home, "2" style page, "3" record page, "4" unit card, "5" customer service, "6" personal card. */
  pageType?: string
  styleId?: string
  styleName?: string
  menuId?: string
  instantRoute?: string
  businessId?: string
  enterpriseId?: string
  /** "1" with `enterpriseId`: another unit's records, through the public endpoints. */
  viewType?: string
  businessUrl?: string
  registryUrl?: string
  userId?: string
  userPhoto?: string
  personalCardId?: string
  showEnterprise?: boolean | string
}

/** "0" not loaded yet, "1" loading, "2" loaded, "3" failed. */
export type LoadStatus = '0' | '1' | '2' | '3'

/** What a widget shows. It is replaced whole; its `data` is raw, and an empty object until something has come. */
export interface StyleModel<Data = unknown> {
  loadStatus: LoadStatus
  /** One record, a page of records, or what a data source keeps. */
  data: Data
  /** Of a list: no further page exists. */
  loadFinish?: boolean
  instantRoute?: string
  menuId?: string
  businessId?: string
}

export type RecordPage = Page<BusinessRecord>

/** What a host hands over: the record of a record page, or the records of a list page. */
export type HostRecords = Partial<BusinessRecord> | Partial<BusinessRecord>[]
