// What a user leaves on a record: shares, publications and reminders.

export interface PartyItem {
  /** An organisation's id, a person's identity or a group chat's session. */
  partyId: string
  partyName: string
  /** "1" organisation, "2" person, "3" group chat. */
  partyType: '1' | '2' | '3'
}

/** What the server adds to a stored entry. */
interface Logged {
  identityId?: string
  identityName?: string
  createDate?: string
}

export interface ShareRecord extends Logged {
  shareId?: string
  /** "1": shared. */
  shareStatus?: string
  shareDesc: string
  partyList: PartyItem[]
  /** The record; for a function share the menu. */
  businessId: string
  /** "1" content, "2" function, "3" a child menu. */
  shareType: string
  subMenuId?: string
  subMenuName?: string
}

export interface PublishRecord extends Logged {
  publishId?: string
  /** "1": published. */
  publishStatus?: string
  publishDesc: string
  partyList: PartyItem[]
  businessId: string
  /** "1": a message is sent too. */
  sendMessageFlag: string
}

export interface wqspBusinessRemindingLogCreateMeta {
  businessId: string
  remindingTitle: string
  /** The JSON text of the rule. */
  remindingRuleJson: string
  /** The JSON text of the chosen people and organisations. */
  remindingTarget: string
}

export interface RemindingLog extends Partial<wqspBusinessRemindingLogCreateMeta>, Logged {
  remindingId: string
}
