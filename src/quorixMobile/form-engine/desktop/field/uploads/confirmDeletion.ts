import { ElMessageBox } from 'element-plus/es/components/message-box/index.mjs'
import 'element-plus/es/components/message-box/style/css'

/** Asks the user to confirm a deletion. Resolves with false if the user cancels, and never rejects. */
export const confirmDeletion = (question: string): Promise<boolean> =>
  ElMessageBox.confirm(question, '提示', {
    type: 'warning',
    confirmButtonText: '确定',
    cancelButtonText: '取消',
  }).then(
    () => true,
    () => false,
  )
