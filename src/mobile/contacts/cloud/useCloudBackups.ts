import { ref } from 'vue'
import { sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { readJson } from '@/common/json'
import { moment } from '@/common/time/moment'
import { confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { useUserAndDevice } from '@/smallModules/layout/useUserAndDevice'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useSending } from '@/smallModules/responses'
import * as api from '../../api/cloudBackupApi'
import { toastStorageErrors } from '../../shared/toastStorageErrors'
import { buildBackup, isBackup, restoreBackup } from '../backup/formats'
import { INVALID_BACKUP } from '../backup/phoneBackup'

/** The page shows at most this many backups, because it loads only the first page of the list. */
const MOST_BACKUPS = 100

/** Loads the user's cloud backups of the cards or of the units. Also creates, restores and deletes them. */
export function useCloudBackups(type: api.CloudBackupType, serviceProviderId: () => string) {
  const { user, deviceInfo } = useUserAndDevice()
  const { send, sendOnce, ask } = useSending()
  const creation = useBusy()
  const owner = () => ({ appKey: deviceInfo.value.appKey, userId: user.value.userId })

  const backups = useReading(async () => {
    const query = { ...owner(), pageNum: 1, pageSize: MOST_BACKUPS, type }
    return dataOf(await api.queryCloudHistory(query))?.list ?? []
  })
  const selected = ref<api.StoredBackup>()
  /**
   * True after the user has restored a backup, completely or partly. The previous page must then load its
   * lists again.
   */
  const hasRestored = ref(false)

  async function buildAndSend() {
    const { userId = '' } = user.value
    let content = {}
    if (!(await toastStorageErrors(async () => (content = await buildBackup(userId, type))))) return
    const title = moment().format('YYYY-MM-DD HH:mm:ss')
    const history = { ...owner(), type, title, serviceProviderId: serviceProviderId(), content }
    // Refuses a second backup to the same server while the first one is still being sent.
    await sendOnce(history.serviceProviderId)(
      () => api.createCloudHistory(history),
      () => {},
    )
    // Reloads the list even if there was no response, because the list shows whether the backup was created.
    await backups.reload()
  }

  /**
   * Creates a backup. Further taps are ignored until it is done. A slow phone needs some time to read the
   * stored lists, and a second tap would create a second backup.
   */
  const create = () => creation.run(buildAndSend)

  const remove = ({ id }: api.StoredBackup) =>
    send(
      () => sendOrConfirmDone(`deletion of backup ${id}`, () => api.deleteCloudHistory(id)),
      () => {
        if (selected.value?.id === id) selected.value = undefined
        return backups.reload()
      },
    )

  async function restoreDownloaded(
    answer: Awaited<ReturnType<typeof api.downloadCloudStorage>>,
    backup: api.StoredBackup,
  ) {
    const content = readJson(answer.data?.content)
    if (!isBackup(content, backup.type)) return toast(INVALID_BACKUP)
    hasRestored.value = true
    if (await toastStorageErrors(() => restoreBackup(user.value.userId ?? '', backup.type, content)))
      toast('数据恢复成功')
  }

  async function restore() {
    const backup = selected.value
    if (!backup) return toast('请选择一条备份下载')
    const isSure = await confirmDialog({
      title: '提示',
      message: '确定下载当前选中备份并更新本地数据吗？更新数据会覆盖本地数据！请谨慎操作！',
    })
    if (isSure)
      await ask(
        () => api.downloadCloudStorage(backup.id),
        (answer) => restoreDownloaded(answer, backup),
      )
  }

  return { backups, selected, hasRestored, create, remove, restore }
}
