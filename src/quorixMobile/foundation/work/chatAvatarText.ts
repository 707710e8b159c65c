import type { BusinessChatSession } from '../api/messageSessionApi'

const PERSONAL = ['1', '3', '7']
const GROUPS = ['2', '4', '8']

/** Returns the character that is shown for a chat without a photo. */
export function chatAvatarText({ sessionId, sessionType = '', sessionName }: BusinessChatSession): string {
  const initial = [...(sessionName ?? '')][0] ?? ''
  if (PERSONAL.includes(sessionType)) return initial
  if (GROUPS.includes(sessionType) || sessionId === 'default-group') return '群'
  return sessionType === '5' ? initial : '聚'
}
