import type { TaskInfo } from '@/quorixMobile/foundation/types/task'

export type MoreEntry = 'follow' | 'cancelFolow' | 'share' | 'delete'

/** Returns the entries of the menu in the title bar. They depend on the task and on the user's identity. */
export function moreEntries(
  task: TaskInfo | undefined,
  identityId: string | undefined,
): { name: string; type: MoreEntry; color?: string }[] {
  const entries: { name: string; type: MoreEntry; color?: string }[] = []
  if (!task) return entries
  if (task.filedFlag !== '1')
    entries.push(
      task.concernedFlag === '1'
        ? { name: '取消关注', type: 'cancelFolow' }
        : { name: '关注', type: 'follow' },
    )
  entries.push({ name: '分享', type: 'share' })
  if (task.identityId && task.identityId === identityId)
    entries.push({ name: '删除任务', type: 'delete', color: 'var(--danger-color)' })
  return entries
}
