// What widgets, links and scripts send with their callbacks. Scripts may send anything, so every key is optional.
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { ObjectParam } from '../../core/types'

/** As a `jumpType`: in a popup. Any other opens a new page. */
export const IN_POPUP = '3'

export interface AppEntry {
  /** The menu of a business unit, or the id of a style page. */
  componentId?: string
  componentName?: string
  componentIcon?: string
  /** "2" business unit, "6" style page, "99" closes the page; any other is a native screen. */
  componentType?: string
  /** "1" list, "2" add, "3" a record, "4" the user's own record, "5" and "7" add beside a style page. */
  unitLinkType?: string
  /** "4": the system application `loadPath`. */
  componentSkipOpenType?: string
  componentSkipArgs?: { loadPath?: string }
  templateTypeList?: string
  templateTypeAdd?: string
  /** "1": the model `refreshModel` is read again once a record was added. */
  refreshFlag?: string
  refreshModel?: string
  styleId?: string
  identityId?: string
}

export interface AppLink {
  jumpType?: string
  appData?: AppEntry
  params?: ObjectParam
}

export interface OutsideLink {
  jumpType?: string
  url?: string
  params?: ObjectParam
  /** The address stood in a record's field, so any member may have written it. */
  isFromRecord?: boolean
}

export interface ComponentLink {
  componnetName?: string
  params?: ObjectParam
}

export interface RouterLink {
  /** "2": the native page `loadPath`; otherwise the route `prjRouter` of the module `prjId`. */
  loadType?: string
  loadPath?: string
  prjId?: string
  prjRouter?: string
  params?: ObjectParam
}

export type RecordLink = Pick<ObjectParam, 'businessId' | 'instantRoute' | 'menuId' | 'styleId'> & {
  /** "2": the plain detail; otherwise the style page `styleId`. */
  linkType?: string
  jumpType?: string
}

export interface UnitLink {
  enterpriseId?: string
  enterpriseName?: string
}

export interface ButtonClick {
  instantRoute?: string
  buttonInfo: BusinessButton
  /** For a button of the page that acts on no record, only a `menuId`. */
  data: BusinessRecord
  styleId?: string
  command?: string
  /** The model of the widget that shows the record. */
  model?: string
}

/** What is sent of a `ButtonClick`. */
export interface SentClick extends Partial<Omit<ButtonClick, 'data'>> {
  data?: Partial<BusinessRecord> | null
}

/** Adds a record of the menu `relationMenuId` under the record `businessId`. */
export interface RelationClick extends SentClick {
  relationMenuId?: string
  businessId?: string
}

/** Comes with a button's callback, and hears the record once it has been read again. */
export type OnReread = (record: BusinessRecord) => void

export interface ScriptCall {
  funKey: string
  params?: unknown
}

/** What the host acts on, by the callback's type. */
export interface HostPayloads {
  toSysApp: AppLink
  toOutUrl: OutsideLink
  toRouter: RouterLink
  toComponents: ComponentLink
  toBusinessDetails: RecordLink
  toEnterprise: UnitLink
  toWorkEnterprise: UnitLink
  toCreateBusinessEnterprise: undefined
  toOnlineService: UnitLink
  buttonClick: SentClick
  addRelationBusiness: RelationClick
  back: unknown
  callParentEvents: ScriptCall
}

/** Those that are about a unit. */
export type UnitCallback = 'toEnterprise' | 'toWorkEnterprise' | 'toOnlineService'

/** Our host makes nothing of these two. */
export interface CallbackPayloads extends HostPayloads {
  /** A unit's id. */
  followEnterprise: string | undefined
  setTabTitle: string
}
