import { ref } from 'vue'
import type { SelectedUser } from '@/common/types/people'
import type { PagedList } from '@/common/use/usePagedList'
import { useWholeList } from '@/common/use/useWholeList'
import { addTaskUserBatch, deleteTaskUser, getTaskUserList } from '@/quorixMobile/foundation/api/taskApi'
import type { TaskMember } from '@/quorixMobile/foundation/types/task'
import { byRole } from '@/quorixMobile/foundation/work/taskRoles'
import type { TaskState } from '../useTask'
import { newcomers } from './memberRules'

/** The members of the task. Each fresh list also goes into the task's record, from which chats take theirs. */
export function useTaskMembers({ taskId, change }: TaskState) {
  const list: PagedList<TaskMember> = useWholeList(
    () => getTaskUserList(taskId),
    () => change({ taskUserList: list.rows.value }),
  )
  /** Whom the picker shows as chosen: those confirmed last, as long as they are members. */
  const picked = ref<SelectedUser[]>([])

  async function add(chosen: SelectedUser[]) {
    const added = newcomers(chosen, list.rows.value)
    if (added.length) await addTaskUserBatch({ taskId, ...byRole(added) })
    picked.value = chosen
    if (added.length) await list.reload()
  }

  async function remove(member: TaskMember) {
    await deleteTaskUser(member.taskUserId ?? '')
    picked.value = picked.value.filter(({ identityId }) => identityId !== member.identityId)
    list.rows.value = list.rows.value.filter(({ taskUserId }) => taskUserId !== member.taskUserId)
    await list.reload()
  }

  return { list, picked, add, remove }
}

export type TaskMembers = ReturnType<typeof useTaskMembers>
