import { ref } from 'vue'
import { readJson } from '@/common/json'
import { moment } from '@/common/time/moment'
import { confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { useSending, wasAccepted } from '@/smallModules/answers'
import { useModuleLayout } from '@/smallModules/layout/useModuleLayout'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { settleAnswer } from '@/smallModules/unanswered'
import * as api from '../../api/cloudBackupApi'
import { withStorage } from '../../shared/withStorage'
import { buildBackup, isBackup, restoreBackup } from '../backup/formats'
import { INVALID_BACKUP } from '../backup/phoneBackup'

/** There is no second page. */
const MOST_BACKUPS = 100

/** The backups of one kind that the user has in the cloud, and what can be done with them. */
export function useCloudBackups(type: api.CloudBackupType, serviceProviderId: () => string) {
  const { user, deviceInfo } = useModuleLayout()
  const { send, sendOnce, ask } = useSending()
  const creation = useBusy()
  const owner = () => ({ appKey: deviceInfo.value.appKey, userId: user.value.userId })

  const backups = useReading(async () => {
    const query = { ...owner(), pageNum: 1, pageSize: MOST_BACKUPS, type }
    return dataOf(await api.queryCloudHistory(query))?.list ?? []
  })
  const selected = ref<api.StoredBackup>()
  /** The stores were overwritten, if only in part, so whoever opened the page must read them again. */
  const hasRestored = ref(false)

  async function buildAndSend() {
    const { userId = '' } = user.value
    let content = {}
    if (!(await withStorage(async () => (content = await buildBackup(userId, type))))) return
    const title = moment().format('YYYY-MM-DD HH:mm:ss')
    const history = { ...owner(), type, title, serviceProviderId: serviceProviderId(), content }
    const answer = await sendOnce(history.serviceProviderId)(
      () => api.createCloudHistory(history),
      wasAccepted,
    )
    // Without an answer, too: the list tells whether it was made.
    if (!answer || answer.status === 200) await backups.reload()
  }

  /** A slow phone takes a while to read the stores: a second tap meanwhile must not make a second backup. */
  const create = () => creation.run(buildAndSend)

  const remove = ({ id }: api.StoredBackup) =>
    send(
      () => settleAnswer(`deletion of backup ${id}`, () => api.deleteCloudHistory(id)),
      (answer) => {
        if (!wasAccepted(answer)) return
        if (selected.value?.id === id) selected.value = undefined
        return backups.reload()
      },
    )

  async function takeOver(
    answer: Awaited<ReturnType<typeof api.downloadCloudStorage>>,
    backup: api.StoredBackup,
  ) {
    if (!wasAccepted(answer)) return
    const content = readJson(answer.data?.content)
    if (!isBackup(content, backup.type)) return toast(INVALID_BACKUP)
    hasRestored.value = true
    if (await withStorage(() => restoreBackup(user.value.userId ?? '', backup.type, content)))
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
        (answer) => takeOver(answer, backup),
      )
  }

  return { backups, selected, hasRestored, create, remove, restore }
}
