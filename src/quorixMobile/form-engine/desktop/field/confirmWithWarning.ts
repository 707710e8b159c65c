import { kitServices } from '@/quorixMobile/desktop-kit/installElementPlus'

/** Asks the user a question, for example before a deletion. Resolves with false if the user cancels, and never rejects. */
export const confirmWithWarning = (question: string): Promise<boolean> =>
  kitServices
    .$confirm(question, '提示', {
      type: 'warning',
      confirmButtonText: '确定',
      cancelButtonText: '取消',
    })
    .then(
      () => true,
      () => false,
    )
