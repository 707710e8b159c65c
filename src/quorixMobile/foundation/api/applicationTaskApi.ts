// Requests for the user's applications (groups of menus) and menus. Also for the tasks and the progress of a
// record or a target (a goal).
import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type { ProgressTrackStep, TaskInfo, TaskPageQuery } from '../types/task'

const { get, load } = businessRequest

export const queryMyBusinessApplicationList = (body: object = {}) =>
  load<{ applicationId: string; applicationName: string }[] | null>(
    '/basic/auth/market/grant/queryMyBusinessApplicationList',
    body,
  )

export const queryMyBusinessApplicationMenuList = (body: { menuName: string }) =>
  load<{ menuId: string; menuName: string }[] | null>(
    '/basic/auth/market/grant/queryMyBusinessApplicationMenuList',
    body,
  )

/** Returns what the user has used recently, for example menus. Each entry appears only once. */
export const queryDistinctOperatePage = (query: Paging & { businessType: string; operateType: string }) =>
  load<Page<{ businessId: string; businessName: string }>>(
    address`/task/auth/recently/queryDistinctOperatePage?pageSize=${query.pageSize}&pageNum=${query.pageNum}`,
    query,
  )

export const getTaskBasicListByBizId = (businessId: string, secondId?: string) =>
  get<TaskInfo[] | null>(
    address`/task/auth/task/getTaskBasicListByBizId/${businessId}` + (secondId ? address`/${secondId}` : ''),
  )

export const getTaskListByTargetId = (query: TaskPageQuery) =>
  load<Page<TaskInfo>>(
    address`/task/auth/task/target/getTaskListByTargetId?pageNum=${query.pageNum}&pageSize=${query.pageSize}`,
    query,
  )

// The server spells "Business" as "Bussiness" in this path.
export const getProgressTrackMetaByBusinessId = (businessId: string) =>
  get<ProgressTrackStep[] | null>(
    address`/task/auth/progresstrack/getProgressTrackMetaByBussinessId/${businessId}`,
  )
