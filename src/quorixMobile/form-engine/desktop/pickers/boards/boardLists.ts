import * as api from '../../../runtime/api/boardApi'

/** The user's own lists of work boards, in the order in which every picker of the desktop shows them. */
export const BOARD_LISTS = [
  ['最近使用的工作板', api.getMyLastestOperateBoardList],
  ['我的工作板', api.getMyCreatedBoardList],
  ['我参与的工作板', api.getMyParticipationBoardList],
  ['组织内公开的工作板', api.getMyPublicBoardList],
  ['我关注的工作板', api.getMyConcernedBoardList],
] as const
