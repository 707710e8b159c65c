import { timeText } from './clock'
import { newId, type Db } from './db'
import { nameOf } from './people'
import { conversations } from './seeds/conversations'

export interface Message {
  identityId: string
  content: string
  time: string
}

/** The message gateway serves all units, so a conversation belongs to its members and to no unit. */
export interface Conversation {
  sessionId: string
  /** "1": between two people; "2": a group; "3", "4", "7", "8" and "14": about a record or a task. */
  sessionType: string
  /** Without one, each member sees the names of the others. */
  sessionName?: string
  /** A file id. */
  sessionPhoto?: string
  /** Identities. */
  memberIds: string[]
  /** Oldest first. */
  messages: Message[]
  /** By identity, how many messages that member has not read. */
  unread?: Record<string, number>
  businessId?: string
  taskId?: string
  /** What it was about has been settled. */
  isFinished?: boolean
}

export const allConversations = (db: Db) => db(conversations)

export const findConversation = (db: Db, sessionId: string | undefined) =>
  db(conversations).find((conversation) => conversation.sessionId === sessionId)

type NewConversation = Pick<Conversation, 'sessionType' | 'memberIds'> & Partial<Conversation>

export function addConversation(db: Db, details: NewConversation): Conversation {
  const conversation = { sessionId: newId(db, 'session'), messages: [], ...details }
  db(conversations).push(conversation)
  return conversation
}

export const addMessage = ({ messages }: Conversation, identityId: string, content: string) =>
  void messages.push({ identityId, content, time: timeText() })

/** The conversation as it travels to one of its members. */
export function conversationAnswer(db: Db, conversation: Conversation, readerId: string) {
  const { sessionId, sessionType, sessionName, sessionPhoto = '', memberIds, messages } = conversation
  const others = memberIds.filter((id) => id !== readerId).map((id) => nameOf(db, id))
  return {
    sessionId,
    sessionType,
    sessionName: sessionName ?? others.join('、'),
    sessionPhoto,
    unreadCount: conversation.unread?.[readerId] ?? 0,
    lastestContent: messages.at(-1)?.content ?? '',
    lastestMessageTime: messages.at(-1)?.time ?? '',
  }
}
