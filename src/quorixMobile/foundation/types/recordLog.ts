// Types for the shares, publications and reminders that users create for a record.

export interface PartyItem {
  /** The id of an organisation, the identity id of a person, or the session id of a group chat. */
  partyId: string
  partyName: string
  /** "1": organisation, "2": person, "3": group chat. */
  partyType: '1' | '2' | '3'
}

/** The fields that the server adds when it stores a share, a publication or a reminder. */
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
  /** The id of the shared record. If a function is shared, this is the id of the menu. */
  businessId: string
  /** What is shared. "1": the content of the record, "2": a function, "3": a child menu. */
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
  /** "1": a message is sent, too. */
  sendMessageFlag: string
}

export interface wqspBusinessRemindingLogCreateMeta {
  businessId: string
  remindingTitle: string
  /** JSON text of the rule for the reminders. */
  remindingRuleJson: string
  /** JSON text of the selected people and organisations. */
  remindingTarget: string
}

export interface RemindingLog extends Partial<wqspBusinessRemindingLogCreateMeta>, Logged {
  remindingId: string
}
