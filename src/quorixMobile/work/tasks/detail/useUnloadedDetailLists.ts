import { ref } from 'vue'
import { useWholeList } from '@/common/use/useWholeList'
import { getSystemTime } from '@/quorixMobile/foundation/api/systemApi'
import { getTaskUserList, queryTaskSessionList } from '@/quorixMobile/foundation/api/taskApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'

/**
 * The lists on the page with a task's details. Their requests only need the task's id. So they are loaded at
 * the same time as the task.
 */
export function useUnloadedDetailLists(taskId: string) {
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
    chats: useWholeList(loadChats),
    /**
     * The current time of the server. Used to find out whether the last message of a conversation is from
     * today. In this case, only the time of day is shown.
     */
    serverTime,
  }
}
