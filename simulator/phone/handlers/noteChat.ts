import { timeText } from '../../world/clock'
import { signedInUser } from '../shell/session'
import { storage } from '../shell/storage'

interface OpenedChat {
  sessionId: string
  openTime: string
}

/** The app remembers which conversations were opened, and when. */
export function noteChat(sessionId: string) {
  const key = `myNearMessageList${signedInUser()?.userId ?? ''}`
  const others = ((storage.get(key) ?? []) as OpenedChat[]).filter((chat) => chat.sessionId !== sessionId)
  storage.set(key, [{ sessionId, openTime: timeText() }, ...others])
}
