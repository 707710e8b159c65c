// Requests of the desktop dialog in which users choose an application.
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '../../../foundation/http/clients'

export {
  getMyConcernedBoardList,
  getMyCreatedBoardList,
  getMyLastestOperateBoardList,
  getMyParticipationBoardList,
  getMyPublicBoardList,
} from './boardApi'

const { get, load } = businessRequest

export const getMyApplicationDetailsListForIndex = <Row>() =>
  get<Row[] | null>('/basic/auth/market/detail/getMyApplicationDetailsListForIndex')

export const getMyMarketApplicationList = <Row>() =>
  get<Row[] | null>('/basic/auth/home/component/getMyMarketApplicationList')

export const queryMenuWebCustomizeList = <Row>(body: object, paging: Paging) =>
  load<Page<Row>>('/basic/auth/style/queryMenuWebCustomizeList', body, { params: paging })

export const queryMenuWebDetailsList = <Row>(body: object, paging: Paging) =>
  load<Page<Row>>('/basic/auth/style/web/queryMenuWebDetailsList', body, { params: paging })

export const getHomePageComponentChildrenTree = <Row>(body: object) =>
  load<Row[] | null>('/basic/auth/home/component/getHomePageComponentChildrenTree', body)

/** Returns the categories of an evaluation. This request does not belong to the dialog. */
export const getEvaluateTree = <Row>() => get<Row[] | null>('/basic/auth/evaluate/tree')
