import { confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { StorageFailure } from '@/common/use/changeStored'
import { readJson } from '@/common/json'
import { askShell, callNativeCustomKey } from '@/shell/nativeHelper'
import { buildBackup, isBackup, restoreBackup } from './formats'

export const INVALID_BACKUP = '备份文件无效'

/** Does `work`, and tells the user if this phone's storage failed. True when it was done. */
export async function withStorage(work: () => Promise<unknown>): Promise<boolean> {
  try {
    await work()
    return true
  } catch (failure) {
    if (!(failure instanceof StorageFailure)) throw failure
    toast(failure.message)
    return false
  }
}

/** The shell makes a file of it, and says so itself. */
export const saveBackup = (userId: string) =>
  withStorage(async () => {
    const { enterpriseData, otherCardData, myCardData } = await buildBackup(userId, 'file')
    callNativeCustomKey('nativeDocumentSave', { copyData: { enterpriseData, otherCardData, myCardData } })
  })

/** True once the file that the user chose has taken the place of what was stored. */
export async function importBackupFile(userId: string): Promise<boolean> {
  const answer = await askShell('nativeDocumentImport', {})
  // Nothing was chosen.
  if (!answer || answer === 'null') return false
  const content = readJson(answer)
  if (!isBackup(content, 'file')) {
    toast(INVALID_BACKUP)
    return false
  }
  const isSure = await confirmDialog({
    title: '提示',
    message: '确定导入当前备份文件吗？导入备份会覆盖本地数据！请谨慎操作！',
  })
  if (!isSure || !(await withStorage(() => restoreBackup(userId, 'file', content)))) return false
  toast('数据恢复成功')
  return true
}
