import { useReading } from '@/smallModules/read/useReading'

export interface Friend {
  friendUserId: string
  friendUserName?: string
  /** The file id of the photo, not its address. */
  photo?: string
}

/** Loads the user's friends, grouped by the first letter of their names. Pass the result to `FriendPage`. */
export const useFriendSections = <Row extends Friend>(read: () => Promise<Row[]>) =>
  useReading(async () => {
    const sorting = import('../nameSections')
    // Prevents an "unhandled rejection" if this import fails before it is awaited below.
    sorting.catch(() => {})
    const rows = (await read()).map((friend) => ({ ...friend, id: friend.friendUserId }))
    return (await sorting).nameSections(rows, ({ friendUserName }) => friendUserName)
  }, '获取好友列表失败')
