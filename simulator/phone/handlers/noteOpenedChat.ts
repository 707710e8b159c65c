import { timeText } from '../../world/clock'
import { signedInUser } from '../shell/session'
import { storage } from '../shell/storage'

interface OpenedChat {
  sessionId: string
  openTime: string
}

/**
 * Stores which conversation the user has opened, and when. The native app does the same for the list of
 * recent conversations.
 */
export function noteOpenedChat(sessionId: string): void {
  const key = `myNearMessageList${signedInUser()?.userId ?? ''}`
  const others = ((storage.get(key) ?? []) as OpenedChat[]).filter((chat) => chat.sessionId !== sessionId)
  storage.set(key, [{ sessionId, openTime: timeText() }, ...others])
}
