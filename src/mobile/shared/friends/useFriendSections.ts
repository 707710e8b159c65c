import { useReading } from '@/smallModules/read/useReading'

export interface Friend {
  friendUserId: string
  friendUserName?: string
  /** A file id. */
  photo?: string
}

/** The user's friends by the first letter of their names, for `FriendPage`. */
export const useFriendSections = <Row extends Friend>(read: () => Promise<Row[]>) =>
  useReading(async () => {
    const sorting = import('../nameSections')
    // It is awaited only below.
    sorting.catch(() => {})
    const rows = (await read()).map((friend) => ({ ...friend, id: friend.friendUserId }))
    return (await sorting).nameSections(rows, ({ friendUserName }) => friendUserName)
  }, '获取好友列表失败')
