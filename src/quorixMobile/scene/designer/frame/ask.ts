import { kitServices } from '@/quorixMobile/desktop-kit/installElementPlus'

/**
 * The user's answer in a dialog. "closed" means that the user pressed Escape or the close button, and has not
 * decided.
 */
export type Answer = 'confirmed' | 'cancelled' | 'closed'

interface Choice {
  confirm?: string
  cancel?: string
}

/** Asks the user a question in a dialog with two buttons. */
export const ask = (question: string, { confirm = '确定', cancel = '取消' }: Choice = {}): Promise<Answer> =>
  kitServices
    .$confirm(question, '提示', {
      type: 'warning',
      confirmButtonText: confirm,
      cancelButtonText: cancel,
      distinguishCancelAndClose: true,
      closeOnClickModal: false,
    })
    .then(
      () => 'confirmed',
      (reason) => (reason === 'cancel' ? 'cancelled' : 'closed'),
    )
