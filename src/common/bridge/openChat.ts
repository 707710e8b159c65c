import { nullWhereUnset } from '../json'
import type { OnAnswer } from './protocol'
import { VARovaru } from './VARovaru'

/** Opens a conversation in the shell's chat, which takes it as the message centre wrote it: null where it is unset. */
export const openChat = (session: object, onReturn?: OnAnswer) =>
  VARovaru.jumpChatPageMethod(nullWhereUnset(session), onReturn)
