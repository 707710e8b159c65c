import { withNullFieldsRestored } from '../json'
import type { OnAnswer } from './protocol'
import { VARovaru } from './VARovaru'

/**
 * Opens a conversation in the native app's chat. `session` is the conversation as the message centre returned
 * it. Its unset fields are sent as null, because the app expects that.
 */
export const openChat = (session: object, onReturn?: OnAnswer): void =>
  VARovaru.jumpChatPageMethod(withNullFieldsRestored(session), onReturn)
