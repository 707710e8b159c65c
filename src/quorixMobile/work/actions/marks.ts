// Actions that follow, pin or remove an item of the work collection (a user's list of records, tasks, targets
// and chats). Each of them returns whether the server has made the change.
import { confirmDialog } from '@/common/ui/dialog'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { notifySuccess } from '@/common/ui/notify/notifySuccess'
import { toast, toastFailure, toastSuccess } from '@/common/ui/toast'
import { confirmAction } from '@/quorixMobile/foundation/actions/action'
import * as api from '@/quorixMobile/foundation/api/workAssembleApi'
import type { WorkRef } from '../core/workRef'
import { addToRecentlyUsed } from './openWork'
import { succeeds } from './succeeds'
import type { WorkTools } from './workAction'

type BusyTool = Pick<WorkTools, 'busyWhile'>

export async function toggleFollow(work: WorkRef, { busyWhile }: BusyTool): Promise<boolean> {
  const request = work.isFollowed ? api.cancelAssembleFollow : api.addAssembleFollow
  const isDone = await succeeds(busyWhile(request(work.workId)))
  if (!isDone) toast(work.isFollowed ? '取消关注失败' : '关注失败')
  else if (!work.isFollowed) addToRecentlyUsed(work)
  return isDone
}

export const pinText = ({ isPinned }: WorkRef): '取消置顶' | '置顶' => (isPinned ? '取消置顶' : '置顶')

export async function confirmAndTogglePin(work: WorkRef, { busyWhile }: BusyTool): Promise<boolean> {
  if (!(await confirmAction(`确定将此条记录${pinText(work)}吗?`))) return false
  const request = work.isPinned ? api.cancelAssembleTop : api.addAssembleTop
  const isDone = await succeeds(busyWhile(request(work.workId)))
  if (!isDone) notifyFailure(`${pinText(work)}失败`)
  return isDone
}

export async function confirmAndRemoveFromCollection(
  { workId }: WorkRef,
  { busyWhile }: BusyTool,
): Promise<boolean> {
  if (!(await confirmDialog({ message: '移除后，该内容在列表中将不可见' }))) return false
  const isDone = await succeeds(busyWhile(api.removeWorkAssemble({ workIdList: [workId] })))
  if (isDone) toastSuccess('移除成功')
  else toastFailure('移除失败')
  return isDone
}

export async function confirmAndRemoveFromRecent(
  works: WorkRef[],
  { busyWhile }: BusyTool,
): Promise<boolean> {
  if (!(await confirmAction('移除后，该内容在最近列表中将不可见'))) return false
  const workIdList = works.map(({ workId }) => workId)
  const isDone = await succeeds(busyWhile(api.removeAssembleRecentlyBatch({ workIdList })))
  if (isDone) notifySuccess('成功\n操作成功', 2000)
  return isDone
}
