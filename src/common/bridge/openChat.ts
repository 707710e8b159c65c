import { nullWhereUnset } from '../json'
import type { OnAnswer } from './protocol'
import { VARovaru } from './VARovaru'

/**
 * Opens a conversation in the native app's chat. `session` is the conversation as the message centre returned
 * it. The app expects null for its unset fields.
 */
export const openChat = (session: object, onReturn?: OnAnswer) =>
  VARovaru.jumpChatPageMethod(nullWhereUnset(session), onReturn)
