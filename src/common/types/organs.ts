// The organisations of a unit and their members, as the unit's gateway stores them. Flags are "1" or "0".

/** What a member is in the unit: staff, teacher, alumnus. Units call it 身份. */
export interface UserPostType {
  postTypeId: string
  postTypeName: string
}

/** A job title. */
export interface UserPost {
  postId: string
  postName: string
}

/** Who examines the applications to join. */
export interface Auditor {
  identityId?: string
  identityName?: string
  userId?: string
  userName?: string
  userType?: string
  /** A file id. */
  userPhoto?: string
}

export interface OrganRecord {
  /** A new organisation has none. */
  id?: string
  organName?: string
  organShortName?: string
  organDesc?: string
  /** The service spells it so. */
  organAdress?: string
  organType?: string
  organTypeName?: string
  parentId?: string
  parentName?: string
  /** The names along the path, joined by "/". */
  parentIdNames?: string
  orderNo?: string | number
  homepageWebUrl?: string
  homepageH5Url?: string
  /** "1": the internet may see it. */
  publicFlag?: string
  publicFlagName?: string
  /** "1": a group chat of its own examines applications. */
  auditGroupFlag?: string
  auditGroupName?: string
  autoAuditFlag?: string
  auditUserList?: Auditor[] | null
  auditIdentityList?: Auditor[] | null
}

export interface OrganUserRecord {
  /** Of the identity. A new member has none. */
  id?: string
  identityId?: string
  userId?: string
  userName?: string
  /** "1" male, "0" female. */
  userSex?: string | number
  userSexName?: string
  mobile?: string
  idCard?: string
  email?: string
  organId?: string
  organName?: string
  /** The names along the path, joined by "/". */
  organPathName?: string
  postId?: string
  postName?: string
  /** The id of a `UserPostType`. */
  postType?: string
  postTypeName?: string
  entryTime?: string
  userCode?: string
  orderNo?: string | number
  seniority?: string
  sideline?: string
  sidelineName?: string
  enterpriseId?: string
  enterpriseName?: string
  /** A file id, in the answer to a search for look-alikes. */
  userPhoto?: string
}

/** What stands directly below an organisation. */
export interface OrganChild {
  /** `ORGAN` or `PERSON`. */
  type: string
  /** Of the organisation, or of the member's identity. */
  id: string
  organName?: string
  userName?: string
  userId?: string
  identityId?: string
  /** A file id. */
  photo?: string
  /** "4": the member has not activated the identity yet. */
  identityType?: string
  /** The gateway that answers for it, if not the one that was asked. */
  businessDomainGateway?: string
}

/** An organisation in the public lists of a unit. */
export interface RegistryOrgan {
  organId: string
  organName: string
  parentId?: string
  enterpriseId?: string
  /** The names from the unit down: only in the answer to a search. */
  organPathName?: string
  children?: RegistryOrgan[] | null
}
