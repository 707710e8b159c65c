import { closePage } from '@/common/use/closePage'
import { confirmLeavingPage } from '@/common/use/inputHolders'

/**
 * Closes the web view because the user wants to leave. If the user has typed text, for example into a form
 * next to the style page, the user must confirm first.
 */
export async function confirmAndClosePage(): Promise<void> {
  if (await confirmLeavingPage()) closePage({})
}
