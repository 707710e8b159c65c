import { kitServices } from '@/quorixMobile/desktop-kit/installKit'

/** "closed": by Escape or the cross, which decide nothing. */
export type Answer = 'confirmed' | 'cancelled' | 'closed'

interface Choice {
  confirm?: string
  cancel?: string
}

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
