import { address } from '@/common/http/address'
import { businessRequest } from '../../../foundation/http/clients'

export interface Board {
  boardId: string
  boardName: string
  /** "1" marks the default board of a menu. */
  defaultFlag?: string
}

const boards = (path: string) => businessRequest.get<Board[] | null>(`/board/auth/board/${path}`)

export const getMyParticipationBoardList = () => boards('getMyParticipationBoardList')
export const getMyLastestOperateBoardList = () => boards('getMyLastestOperateBoardList')
export const getMyCreatedBoardList = () => boards('getMyCreatedBoardList')
export const getMyPublicBoardList = () => boards('getMyPublicBoardList')
export const getMyConcernedBoardList = () => boards('getMyConcernedBoardList')
export const getSearchBoardList = async (name: string) => boards(address`getSearchBoardList/${name}`)

export const getMenuBoardList = (menuId: string) =>
  businessRequest.get<Board[] | null>(address`/basic/auth/menu/board/getMenuBoardList/${menuId}`)
