import type { AppEntry, CallbackPayloads } from '../../host/rules/payloads'
import type { Look } from '../box/boxStyles'

export interface LinkParameter {
  key?: string
  /** "2" a page parameter, "3" a constant, "4" what a data source sends; otherwise the tapped item. */
  paramsType?: string
  /** The value's name there, or the constant. The routes of record links name a field with its type. */
  model?: string | { model?: string; type?: string }
  datasource?: string
}

export interface RouteTarget {
  /** "2": the native page `loadPath`; otherwise the route `prjRouter` of the module `prjId`. */
  loadType?: string
  loadPath?: string
  prjId?: string
  prjRouter?: string
}

export interface StyleLink extends RouteTarget {
  /** "1" application, "2" web address, "3" component, "4" page script, "6" route. */
  type?: string
  /** Only the first entry counts. */
  applicationList?: AppEntry[] | ''
  staticUrl?: string
  componnetName?: string
  functionKey?: string
  parameter?: LinkParameter[]
  /** "3" opens a popup, anything else a page. */
  jumpType?: string
}

export interface MoreLink extends StyleLink, Look {
  showMore?: boolean
  moreName?: string
}

/** What a tap on one of a widget's records opens. */
export interface RecordLinkOptions extends Omit<RouteTarget, 'loadType'> {
  showDetails?: boolean
  /**
   * "2" the plain detail; "3" the application, "4" the unit or "5" the address in the field `detailsLinkModel`;
   * "6" a route; otherwise the style page `detailsLink`.
   */
  detailsLinkType?: string
  detailsLinkModel?: string
  detailsLinkParameter?: string[]
  detailsLink?: { componentId?: string; menuId?: string }[]
  detailsJumpType?: string
  jumpType?: string
  initDataType?: string
  linkLoadType?: string
  parameter?: LinkParameter[]
  /** "1": unread records carry a mark. */
  showReadFlag?: string
}

/** What the host is told. */
export type LinkCallback = {
  [Type in keyof CallbackPayloads]: { type: Type; payload: CallbackPayloads[Type] }
}[keyof CallbackPayloads]
