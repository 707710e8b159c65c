import type { AppEntry, CallbackPayloads } from '../../host/rules/payloads'
import type { Look } from '../box/boxStyles'

export interface LinkParameter {
  key?: string
  /**
   * Where the value comes from. "2": a page parameter. "3": a constant. "4": a field in the request of the
   * data source `datasource`. Any other value: the tapped item.
   */
  paramsType?: string
  /**
   * The name of the value, or the constant itself. In `RecordLinkOptions`, a field of the record is given as
   * an object with the name and the type of the field.
   */
  model?: string | { model?: string; type?: string }
  datasource?: string
}

export interface RouteTarget {
  /**
   * If "2", the link opens the native page `loadPath`. Otherwise it opens the route `prjRouter` of the module
   * `prjId`.
   */
  loadType?: string
  loadPath?: string
  prjId?: string
  prjRouter?: string
}

export interface StyleLink extends RouteTarget {
  /**
   * What the link opens: "1" an application, "2" a web address, "3" a component, "6" a route. With "4", it
   * runs a page script.
   */
  type?: string
  /** Only the first application is used. */
  applicationList?: AppEntry[] | ''
  staticUrl?: string
  componnetName?: string
  functionKey?: string
  parameter?: LinkParameter[]
  /** If "3", the link opens a popup. Otherwise it opens a new page. */
  jumpType?: string
}

export interface MoreLink extends StyleLink, Look {
  showMore?: boolean
  moreName?: string
}

/** The options of a widget that say what opens when the user taps one of its records. */
export interface RecordLinkOptions extends Omit<RouteTarget, 'loadType'> {
  showDetails?: boolean
  /**
   * What opens when the user taps the record. "2": the standard detail page. "3", "4" or "5": the
   * application, the unit or the web address that is stored in the field `detailsLinkModel`. "6": a route.
   * Any other value: the style page `detailsLink`.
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
  /** If "1", unread records have a mark. */
  showReadFlag?: string
}

/** A message to the component that embeds the page: a callback with its payload. */
export type HostMessage = {
  [Type in keyof CallbackPayloads]: { type: Type; payload: CallbackPayloads[Type] }
}[keyof CallbackPayloads]
