// Work boards of two companies, and the teams of the first company that handle repair orders.
import { sampleTime } from '../world/clock'
import { COMPANY, SECOND_COMPANY } from '../world/units'

const ids = (names: string) =>
  names
    .split(' ')
    .filter(Boolean)
    .map((name) => `identity-${name}`)

const board = (
  key: string,
  boardName: string,
  owner: string,
  members: string,
  followers: string,
  days: number,
) => ({
  boardId: `board-${key}`,
  boardName,
  boardDesc: `${boardName}的任务与进度`,
  enterpriseId: COMPANY,
  identityId: `identity-${owner}`,
  memberIds: ids(members),
  followerIds: ids(followers),
  createDate: sampleTime(-days, '09:20'),
  isPublic: false,
})

/** Sorted by creation date, newest first. */
export const workBoards = () => [
  board('repair', '维保工单看板', 'wangfang', 'liqiang chenjie', 'zhangmin', 3),
  board('urgent', '紧急抢修', 'liqiang', 'wangfang', 'wangfang', 11),
  { ...board('quarter', '本季度重点工作', 'wangfang', 'liqiang zhangmin chenjie', '', 25), isPublic: true },
  board('customers', '重点客户跟进', 'zhangmin', 'wangfang liqiang', 'chenjie', 40),
  { ...board('safety', '安全隐患整改', 'chenjie', 'liqiang', 'wangfang liqiang', 62), isPublic: true },
  { ...board('ideas', '合理化建议', 'zhangmin', '', '', 90), isPublic: true },
  { ...board('shipping', '出运进度', 'wangfang-trade', '', '', 95), enterpriseId: SECOND_COMPANY },
  {
    ...board('fair', '展会筹备', 'wangfang-trade', '', 'wangfang-trade', 120),
    enterpriseId: SECOND_COMPANY,
    isPublic: true,
  },
]

/** The ids of the boards that belong to a menu. The first one is the menu's default board. */
export const boardsOfMenus: Record<string, string[]> = {
  'menu-repair': ['board-repair', 'board-urgent', 'board-safety', 'board-quarter'],
}

export const menuGroups = ['电梯班组', '暖通班组', '强电班组', '消防班组', '外协单位'].map(
  (groupName, index) => ({
    groupId: `group-${index + 1}`,
    groupName,
    menuId: 'menu-repair',
  }),
)
