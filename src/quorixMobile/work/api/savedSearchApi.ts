// Requests for the filters that the user has saved for the list of recommended work. One of them is the
// default.
import { address } from '@/common/http/address'
import type { Page } from '@/common/types/envelope'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { AssembleSearch } from '../types/filter'

const { get, post } = businessRequest

const SEARCHES = '/target/auth/work/assemble/search'

export const saveSearch = (searchJson: string) => post(`${SEARCHES}/save`, { searchJson })

export const queryMySearchPage = () =>
  post<Page<AssembleSearch> | null>(`${SEARCHES}/queryMySearchPage?pageNum=1&pageSize=50`)

export const queryDefaultSearch = () => get<AssembleSearch | null>(`${SEARCHES}/queryDefault`)

export const setDefaultSearch = (id: string) => post(SEARCHES + address`/switch/${id}`)

export const removeSearch = (id: string) => post(`${SEARCHES}/remove`, { searchIdList: [id] })
