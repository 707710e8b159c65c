import type { MemoSource } from '@/memorandum/core/listTypes'
import type { MemoLabel, RemindType } from '@/memorandum/core/record'

const label = (id: string, labelName: string, labelColor: number, identityId = 'identity-wangfang') => ({
  id: `memo-label-${id}`,
  labelName,
  labelColor,
  identityId,
})

/** The labels for memos. Each user has their own labels. */
export const memoLabels: (MemoLabel & { identityId: string })[] = [
  label('customer', '客户', 10),
  label('meeting', '会议', 7),
  label('finance', '财务', 3),
  label('private', '个人', 13),
  label('sales', '销售', 1, 'identity-liqiang'),
]

export const memoSources: MemoSource[] = [
  { configKey: '001', configValue: '手动创建' },
  { configKey: '002', configValue: '聊天消息' },
  { configKey: '003', configValue: '业务记录' },
]

/** When a user can be reminded of a memo. `leadTime` is the number of minutes before the start. */
export const remindTypes: RemindType[] = [
  { id: 'remind-none', name: '不提醒', leadTime: -1 },
  { id: 'remind-0', name: '开始时', leadTime: 0 },
  { id: 'remind-5', name: '提前5分钟', leadTime: 5 },
  { id: 'remind-15', name: '提前15分钟', leadTime: 15 },
  { id: 'remind-30', name: '提前30分钟', leadTime: 30 },
  { id: 'remind-60', name: '提前1小时', leadTime: 60 },
  { id: 'remind-1440', name: '提前1天', leadTime: 1440 },
]
