import { reloadOpenPages } from '@/common/http/lostResponses'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import type { BusinessButton } from '../../types/button'
import { confirmAction, type Press } from '../action'
import { sendRequestOrShowError } from '../buttonRequests'
import type { MenuTarget } from '../recordTarget'

export interface RequestTexts {
  /** The text of the confirmation dialog. If omitted, a default text is used. If empty, the user is not asked. */
  question?: string
  /** If set, a loading layer with this text covers the page during the request. */
  loadingMessage?: string
}

/**
 * Sends the button's request. If it fails, a colleague may have changed the record in the meantime, so all open pages reload.
 * Otherwise they would still show the old record, and every further attempt would fail, too.
 */
async function sendOrReloadPages(button: BusinessButton, params: object) {
  try {
    // The request may create something or send reminders. "copies" means: if the response is lost, the user reads that the
    // result is unknown, and is not told to try again.
    const result = await sendRequestOrShowError(button, button.bindRequestMethod, params, { again: 'copies' })
    if (result === 'declined') reloadOpenPages()
    return result
  } catch (error) {
    reloadOpenPages()
    throw error
  }
}

/**
 * The user can stop waiting and tap the button again, while the first request is still pending. Nothing is sent then. This
 * only works because all taps share this object.
 */
const covered = useRefuseDoubleSending()

/**
 * Asks the user for confirmation, and sends the request that an administrator has configured for the button. Returns true
 * only if the server has accepted it. After a download, returns false, because nobody knows whether it succeeded.
 */
export async function sendConfiguredRequest(
  { button, target, busyWhile }: Press<MenuTarget>,
  ids: object,
  { question = `确定${button.buttonName ?? ''}吗？`, loadingMessage }: RequestTexts = {},
): Promise<boolean> {
  if (question && !(await confirmAction(question))) return false
  const request = () => sendOrReloadPages(button, { ...ids, menuId: target.menuId })
  const result = loadingMessage
    ? await covered.send(request, { message: loadingMessage, key: [button, ids] })
    : await busyWhile(request())
  return result === 'accepted'
}
