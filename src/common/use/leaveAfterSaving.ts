import { confirmDialog } from '../ui/dialog'
import { whileLoading } from '../ui/loading/loading'

const UNSAVED = { title: '提示', message: '修改还没有保存，确定离开吗？' }

/**
 * Leaves a page that saves its changes automatically. First waits until they are saved, because closing the
 * page earlier could lose a change or hide an error. After a failure, the page stays open. If the user
 * cancels the waiting, a dialog asks whether to leave without saving.
 */
export async function leaveAfterSaving(
  saving: Promise<boolean> | undefined,
  leave: () => void,
): Promise<void> {
  const mayLeave = await whileLoading(async () => (await saving) ?? true).catch(() => confirmDialog(UNSAVED))
  if (mayLeave) leave()
}
