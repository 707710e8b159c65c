import * as api from '../../../runtime/api/boardApi'

/**
 * The lists of work boards from which the user can choose. All pickers of the desktop show them in this
 * order.
 */
export const BOARD_LISTS = [
  ['最近使用的工作板', api.getMyLastestOperateBoardList],
  ['我的工作板', api.getMyCreatedBoardList],
  ['我参与的工作板', api.getMyParticipationBoardList],
  ['组织内公开的工作板', api.getMyPublicBoardList],
  ['我关注的工作板', api.getMyConcernedBoardList],
] as const
