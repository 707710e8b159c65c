import { ref } from 'vue'
import { useWholeList } from '@/common/use/useWholeList'
import { getSystemTime } from '@/quorixMobile/foundation/api/systemApi'
import {
  getEvaluateReportListByTaskId,
  getTaskUserList,
  queryTaskSessionList,
} from '@/quorixMobile/foundation/api/taskApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'

/** What needs no more than the task's id, and so is asked for beside the task itself. */
export function useTaskLists(taskId: string) {
  const store = useAppStore()
  const serverTime = ref('')

  async function loadChats() {
    const [time, answer] = await Promise.all([
      getSystemTime(),
      queryTaskSessionList(taskId, store.userInfo?.messageCenterGatewayUrl ?? ''),
    ])
    serverTime.value = time.data
    return answer
  }

  return {
    members: useWholeList(() => getTaskUserList(taskId)),
    comments: useWholeList(() => getEvaluateReportListByTaskId(taskId)),
    chats: useWholeList(loadChats),
    /** By which the conversations' times are shortened. */
    serverTime,
  }
}
