import type { Question } from '@/smallModules/questions/questions'
import type { UnitGateway } from '../gateways/hosts'

/** Someone who can be a member of units. How they sign in is their account (data/accounts.ts). */
export interface User {
  userId: string
  loginName: string
  realName: string
  mobile: string
  userSexName?: '男' | '女'
  /** For whom it differs from their unit's. */
  businessType?: string
  idCard?: string
  idCardType?: string
  /** The unit whose gateway serves them while they belong to none. */
  hostUnitId?: string
}

export interface Unit {
  enterpriseId: string
  enterpriseName: string
  kind: 'company' | 'school' | 'alumni'
  businessType?: string
  /** A file id. */
  enterpriseLogo?: string
  gateway: UnitGateway
  /** Users who are no members, and whose token its gateway takes all the same. */
  guestUserIds: string[]
}

/** The directories of a unit, by their `dataSource` codes. Pupils and alumni are no staff. */
export const STAFF = '0001'
export const NON_STAFF = '0004'

export interface Organ {
  organId: string
  organName: string
  enterpriseId: string
  /** Empty for the root, which stands for the unit itself. */
  parentId: string
  dataSource: string
}

export interface Post {
  postId: string
  postName: string
  enterpriseId: string
}

/** A user in a unit. Someone who has only registered has one identity, with an empty `enterpriseId`. */
export interface Identity {
  identityId: string
  userId: string
  enterpriseId: string
  /** The first is the main one. */
  organIds: string[]
  postId?: string
  role: 'admin' | 'member'
  /** A file id. */
  photo?: string
  /** They have been entered, but have not signed in yet. */
  isInactive?: boolean
}

/** An identity with its names joined, as answers carry it. It is a copy: change the identity or the user. */
export interface Person extends User {
  identityId: string
  enterpriseId: string
  enterpriseName: string
  /** "1": administers the unit. */
  userType: '0' | '1'
  /** The main organisation; empty for a guest. */
  organId: string
  organName: string
  organIds: string[]
  postId: string
  postName: string
  userPhoto: string
}

/** What members can be in a unit: 身份. */
export interface PostType {
  postTypeId: string
  postTypeName: string
  enterpriseId: string
  /** Who joins may choose it. */
  isOpen: boolean
  questions: Question[]
}

export interface Message {
  identityId: string
  content: string
  time: string
}

/** The message gateway serves all units, so a conversation belongs to its members and to no unit. */
export interface Conversation {
  sessionId: string
  /** "1": between two people; "2": a group; "3", "4", "7", "8" and "14": about a record or a task. */
  sessionType: string
  /** Without one, each member sees the names of the others. */
  sessionName?: string
  /** A file id. */
  sessionPhoto?: string
  /** Identities. */
  memberIds: string[]
  /** Oldest first. */
  messages: Message[]
  /** By identity, how many messages that member has not read. */
  unread?: Record<string, number>
  businessId?: string
  taskId?: string
  /** What it was about has been settled. */
  isFinished?: boolean
}
