// The two details of a target are one screen with these differences.
import { rowChatArgs } from '@/quorixMobile/foundation/actions/handlers/chat'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { targetLink } from '../../actions/chat'
import type { pickerKinds } from '../../shared/picker/pickerKinds'
import type { TargetDetailProps } from '../components'

export type PanelName =
  | 'base'
  | 'attributes'
  | 'description'
  | 'bindings'
  | 'related'
  | 'log'
  | 'tasks'
  | 'chats'
  | 'notices'
  | 'noticeReports'
  | 'dispatches'
  | 'reports'
  | 'summaries'
  | 'comments'

export interface DetailSection {
  title: string
  panels: PanelName[]
}

export interface DetailKind {
  /** One tab each. */
  sections: DetailSection[]
  /** What the simple mode shows, under the item's attributes. */
  simple: DetailSection[]
  /** Its own lists stand there also without entries, and so offer to add the first. */
  hasStandingLists: boolean
  /** Related records are asked for, and added, with the item's id: those of the item itself are among them. */
  relatesToItem: boolean
  /** How long the server takes to list what was added, in ms. */
  reloadDelay: number
  /** What another item is called where it is bound. */
  itemWord: string
  picker: keyof typeof pickerKinds
  /** The card and the members of a new chat. */
  chatLink: (work: TargetDetailProps) => Promise<string | undefined>
  /** Times are shown to the minute, or as they are stored. */
  shortensTimes: boolean
}

async function servedLink({ workId, businessId }: TargetDetailProps) {
  const args = await rowChatArgs(ANY_ROUTE, workId)
  return args && JSON.stringify({ businessId, ...args })
}

export const itemDetail: DetailKind = {
  sections: [
    { title: '基础信息', panels: ['base', 'attributes', 'description'] },
    { title: '任务', panels: ['tasks'] },
    { title: '流转', panels: ['notices', 'dispatches'] },
    { title: '关联业务', panels: ['related'] },
    { title: '结果', panels: ['reports', 'summaries', 'comments'] },
    { title: '其他', panels: ['bindings', 'chats', 'log'] },
  ],
  simple: [
    { title: '任务', panels: ['tasks'] },
    { title: '结果', panels: ['reports', 'summaries'] },
    { title: '其他', panels: ['comments'] },
  ],
  hasStandingLists: false,
  relatesToItem: true,
  reloadDelay: 700,
  itemWord: '节点',
  picker: 'item',
  chatLink: targetLink as DetailKind['chatLink'],
  shortensTimes: true,
}

export const targetDetail: DetailKind = {
  sections: [
    { title: '基础信息', panels: ['base', 'attributes', 'description', 'bindings', 'related'] },
    { title: '部署', panels: ['chats', 'tasks', 'noticeReports'] },
    { title: '结果', panels: ['reports', 'summaries'] },
    { title: '评论', panels: ['comments'] },
  ],
  simple: [
    { title: '部署', panels: ['chats', 'tasks', 'noticeReports'] },
    { title: '结果', panels: ['reports', 'summaries'] },
    { title: '评论', panels: ['comments'] },
  ],
  hasStandingLists: true,
  relatesToItem: false,
  reloadDelay: 0,
  itemWord: '目标',
  picker: 'target',
  chatLink: servedLink,
  shortensTimes: false,
}
