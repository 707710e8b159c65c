// `TargetDetail` and `WorkTargetDetail` are the same page with different settings. This file defines these
// settings.
import { formatDateByMoment } from '@/common/time/formatTime'
import { loadChatArgs } from '@/quorixMobile/foundation/actions/handlers/chat'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { targetChatPayload } from '../../actions/chat'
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
  /** The sections of the detailed mode. Each of them has a tab. */
  sections: DetailSection[]
  /** The sections of the simple mode. They are shown below the target's attributes. */
  simple: DetailSection[]
  /**
   * If true, most lists are visible even if they are empty, and the user can add the first entry there. Only
   * the lists of chats and tasks are hidden while they are empty.
   */
  hasStandingLists: boolean
  /**
   * The page always shows the records that are related to the target's record. If this is true, it also shows
   * the records that are related to the target item itself, and new related records are also linked to the
   * item.
   */
  relatesToItem: boolean
  /** The word for a target in texts about linked targets, for example in "关联目标". */
  itemWord: string
  picker: keyof typeof pickerKinds
  /** Loads the data that the native app needs to open a chat about the target. The result is a JSON text. */
  chatPayload: (work: TargetDetailProps) => Promise<string | undefined>
  /** Returns the text for a stored time, with or without seconds. */
  timeText: (time?: string) => string
}

async function loadChatPayload({ workId, businessId }: TargetDetailProps) {
  const args = await loadChatArgs(ANY_ROUTE, workId)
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
  itemWord: '节点',
  picker: 'item',
  chatPayload: targetChatPayload,
  timeText: (time = '') => formatDateByMoment(time, 'yyyy-MM-dd HH:mm'),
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
  itemWord: '目标',
  picker: 'target',
  chatPayload: loadChatPayload,
  timeText: (time = '') => time,
}
