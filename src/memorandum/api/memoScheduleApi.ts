import { address, withQuery } from '@/common/http/address'
import type { Page } from '@/common/types/envelope'
import type { DispatchForm, EntrustForm, ImmediateForm } from '../core/handoverTypes'
import type { MemoListItem, MemoListQuery, ScheduleOccurrence } from '../core/listTypes'
import { memoRequest } from './clients'

/** Days as "YYYYMMDD". */
interface DayRange {
  startTime: string
  endTime: string
}

const AUTH = '/memorandum/auth'

/** This service takes a list as its plain key, repeated. */
const listOf = (operation: string) => (query: MemoListQuery) =>
  memoRequest.get<Page<MemoListItem> | null>(withQuery(`${AUTH}/baseinfo/${operation}`, query, ''))

const remove = (path: string, params?: object) =>
  memoRequest({ url: `${AUTH}/baseinfo${path}`, method: 'DELETE', params })

/** Each makes something new for whoever takes the memos. */
const handOver = (operation: string, form: ImmediateForm) =>
  memoRequest.post(AUTH + operation, form, { creates: true })

export const memoScheduleApi = {
  /** The days that hold entries, as "YYYY-MM-DD". */
  findMemorandumDaysByDateStr: (range: DayRange) =>
    memoRequest.get<string[] | null>(`${AUTH}/schedule/findMemorandumDaysByDateStr`, range),
  listByDateStr: (range: DayRange) =>
    memoRequest.get<ScheduleOccurrence[] | null>(`${AUTH}/schedule/listByDateStr`, range),

  getInfoList: listOf('getInfoList'),
  /** What the user has entrusted to others. */
  getEntrustList: listOf('getEntrustList'),
  /** What others have entrusted to the user. */
  getEntrustedList: listOf('getEntrustedList'),

  /** Turns a memo into a schedule. */
  changeSchedule: (ids: string) => memoRequest.get(`${AUTH}/baseinfo/changeSchedule`, { ids }),
  /** One occurrence of a series. */
  deleteByShowDay: async (id: string, query: { showDay?: string | null }) =>
    remove(address`/deleteByShowDay/${id}`, query),
  /** The memo, or its whole series. */
  deleteByLogic: async (id: string) => remove(address`/deleteByLogic/${id}`),
  /** The ids are joined by ",". */
  deletes: (query: { ids: string }) => remove('/deletes', query),

  immediateSave: (form: ImmediateForm) => handOver('/infoarranged/immediateSave', form),
  dispatchSave: (form: DispatchForm) => handOver('/infoarranged/dispatchSave', form),
  entrust: (form: EntrustForm) => handOver('/baseinfo/entrust', form),
}
