import { closePage } from '@/common/use/closePage'
import { mayLosePage } from '@/common/use/inputHolders'

/** Closes the web view at the user's wish. A style page may stand beside a form that is being filled in. */
export async function leavePage(): Promise<void> {
  if (await mayLosePage()) closePage({})
}
