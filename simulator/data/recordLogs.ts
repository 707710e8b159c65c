// Shares, publications and reminders that the default user has created, newest first. They cover every status
// of a share or publication, and every kind of repetition of a reminder.
import type { PartyItem, ShareRecord } from '@/quorixMobile/foundation/types/recordLog'
import { sampleDay, sampleTime } from '../world/clock'
import { DEFAULT_IDENTITY } from '../world/people'
import { COMPANY } from '../world/units'
import { inTurn } from './menus/sampleMenu'
import { notices, policies, type PublishedArticle } from './publishedTexts'

/**
 * The part that shares, publications and reminders have in common. `made` fills it in, and the
 * rows spread its result first, so that a later field can replace one of its values.
 */
export interface LogRow {
  enterpriseId: string
  identityId: string
  createDate: string
  businessId: string
}

export type Party = Omit<PartyItem, 'partyName'>

export interface ShareRow
  extends LogRow, Pick<ShareRecord, 'shareDesc' | 'shareType' | 'subMenuId' | 'subMenuName'> {
  shareId: string
  shareStatus: string
  partyList: Party[]
}

export interface PublicationRow extends LogRow {
  publishId: string
  publishDesc: string
  publishStatus: string
  sendMessageFlag: string
  partyList: Party[]
  /** The name that is displayed as the publisher. If undefined, it is the author's name. */
  publisher?: string
}

/**
 * `remindingRuleJson` and `remindingTarget` hold JSON text, not objects. The `ruleJson` inside the
 * rule is JSON text again, so a reader has to parse twice to reach an interval or the weekdays.
 */
export interface ReminderRow extends LogRow {
  remindingId: string
  remindingRuleJson: string
  remindingTitle?: string
  remindingTarget: string
}

export const LOG_STATUS = { withdrawn: '0', done: '1', draft: '2' }

/**
 * `daysAgo` is negated because `sampleTime` gets a day offset: `made(5, '11:05')` passes -5.
 */
const made = (daysAgo: number, time: string): LogRow => ({
  enterpriseId: COMPANY,
  identityId: DEFAULT_IDENTITY,
  createDate: sampleTime(-daysAgo, time),
  businessId: 'customer-1',
})

/**
 * The id prefix and the type code belong together: `organ('sales')` gives 'organ-sales' with type
 * '1', and `person('liqiang')` gives 'identity-liqiang' with type '2'.
 */
const organ = (name: string): Party => ({ partyId: `organ-${name}`, partyType: '1' })
const person = (name: string): Party => ({ partyId: `identity-${name}`, partyType: '2' })
const group = (name: string): Party => ({ partyId: `session-${name}`, partyType: '3' })

/**
 * For shares that name no submenu. 'share-2' does without it and sets these three fields itself.
 */
const ofContent = { shareType: '1', subMenuId: '', subMenuName: '' }

export const shares = (): ShareRow[] => [
  {
    ...made(0, '08:40'),
    ...ofContent,
    shareId: 'share-1',
    shareDesc: '下周演示前请先熟悉客户情况',
    shareStatus: LOG_STATUS.done,
    partyList: [person('liqiang'), person('chenjie'), organ('product'), group('sales')],
  },
  {
    ...made(2, '15:20'),
    shareId: 'share-2',
    shareDesc: '上门之后请当天补录拜访记录，写清参会人员、客户关心的问题和约定的下一步',
    shareStatus: LOG_STATUS.withdrawn,
    shareType: '3',
    subMenuId: 'menu-visit',
    subMenuName: '拜访记录',
    partyList: [person('liqiang')],
  },
  {
    ...made(5, '11:05'),
    ...ofContent,
    shareId: 'share-3',
    shareDesc: '请财务核对开票资料',
    shareStatus: LOG_STATUS.draft,
    partyList: [organ('finance')],
  },
]

/**
 * Turns articles into finished publications, three days apart. The second notice, at index 1, is
 * dated 4 days ago at 16:45 and gets the `businessId` 'circular-2'. The ids come from the position
 * in the list, so reordering the articles renumbers them. An undefined `publisher` is passed on,
 * which means that the author's name is displayed.
 */
const publishedArticles = (route: string, articles: PublishedArticle[]): PublicationRow[] =>
  articles.map(({ title, publisher }, index) => ({
    ...made(1 + index * 3, inTurn(['09:15', '16:45', '11:10'], index)),
    businessId: `${route}-${index + 1}`,
    publishId: `publish-${route}-${index + 1}`,
    publishDesc: title,
    publishStatus: LOG_STATUS.done,
    sendMessageFlag: '1',
    partyList: [{ partyId: COMPANY, partyType: '1' }],
    publisher,
  }))

export const publications = (): PublicationRow[] => [
  {
    ...made(1, '17:30'),
    publishId: 'publish-1',
    publishDesc: '云栖智能进入方案评审阶段',
    publishStatus: LOG_STATUS.done,
    sendMessageFlag: '1',
    partyList: [organ('sales'), organ('product'), person('zhangmin')],
  },
  {
    ...made(4, '10:10'),
    publishId: 'publish-2',
    publishDesc: '首轮报价说明',
    publishStatus: LOG_STATUS.withdrawn,
    sendMessageFlag: '0',
    partyList: [organ('sales')],
  },
  {
    ...made(6, '14:45'),
    publishId: 'publish-3',
    publishDesc: '年度服务方案要点',
    publishStatus: LOG_STATUS.draft,
    sendMessageFlag: '0',
    partyList: [person('liqiang')],
  },
  ...publishedArticles('circular', notices),
  ...publishedArticles('regulation', policies),
]

/**
 * The slice in `scheduledReminders` always takes the person and adds the department for every
 * second reminder, so the person has to stay first.
 */
const reminded = [
  { id: 'identity-liqiang', name: '李强', photo: 'portrait-man-1', type: '2' },
  { id: 'organ-sales', name: '销售部', type: '1' },
]

export function scheduledReminders(): ReminderRow[] {
  // The position decides the code: the first entry gets `repeatType` '1', the last one '5'. New
  // kinds therefore can't be inserted in between. The rules also differ in how they end: after a
  // count, at a date, or with neither.
  const kinds: [name: string, rule?: object][] = [
    ['不重复'],
    ['每天', { interval: '3', endType: '2', durationCount: '5' }],
    ['每周', { weekDays: '2,4', weekDaysList: ['2', '4'], endType: '1' }],
    ['每月', { atDays: '1,15', atDaysList: [1, 15], endType: '3', endTime: sampleDay(180) }],
    ['每年', { atMonths: '6,12', atMonthsList: [6, 12], endType: '1' }],
  ]
  // The first kind has no rule, so `ruleJson` is undefined and `JSON.stringify` leaves the key
  // out. Creation dates go back one day per index while start times move forward: index 4 was
  // created 4 days ago and starts in 5 days at 14:30.
  return kinds.map(([repeatTypeName, rule], index) => ({
    ...made(index, '08:15'),
    remindingId: `reminder-${index + 1}`,
    remindingTitle: '',
    remindingTarget: JSON.stringify(reminded.slice(0, 1 + (index % 2))),
    remindingRuleJson: JSON.stringify({
      startTime: sampleTime(index + 1, `${10 + index}:30`),
      repeatType: String(index + 1),
      repeatTypeName,
      ruleJson: rule && JSON.stringify(rule),
    }),
  }))
}
