// What is sent when memos are assigned, dispatched or entrusted, and whom they can go to.

export interface OrganTreeItem {
  /** "1" an organisation, "2" a person. */
  type?: string
  id: string
  organName?: string
  userName?: string
  /** A person's user id; without it, that is `id`. */
  userId?: string
  identityId?: string
  photo?: string
}

/** The root of one of the user's units. */
export interface UnitRoot {
  id: string
  enterpriseId?: string
  organName?: string
}

export interface HandoverUser {
  userId: string
  userName: string
  userIdentityId: string
}

export interface HandoverTimes {
  startTime: string
  endTime: string
}

export interface ImmediateForm {
  ids: string[]
  wqspMemorandumInfoArranged: HandoverTimes
  wqspMemorandumInfoUserList: HandoverUser[]
}

export interface DispatchFields {
  /** Hours as typed; null while the field was never edited. */
  expectUseTime: string | null
  remindFlag: '0' | '1'
  remindId: string
  repitperiodId: string
}

export interface DispatchForm extends ImmediateForm {
  wqspMemorandumInfoArranged: HandoverTimes & DispatchFields
}

export interface EntrustForm extends ImmediateForm {
  entrustUser: HandoverUser
}
