import { closePage } from '@/common/use/closePage'
import { mayLosePage } from '@/common/use/inputHolders'

/**
 * Closes the web view because the user wants to leave. Asks first if the page contains typed text, since a
 * style page can be displayed next to a form.
 */
export async function leavePage(): Promise<void> {
  if (await mayLosePage()) closePage({})
}
