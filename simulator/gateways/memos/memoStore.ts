import { readMoment } from '@/common/time/readMoment'
import type { MemoBaseInfo, SavedRecord } from '@/memorandum/core/record'
import { memos } from '../../data/memos'
import { timeText } from '../../world/clock'
import { knownRows, newId, type Db } from '../../world/db'
import type { Person } from '../../world/people'
import { identitiesOfUser } from '../../world/roster'
import { Refused } from '../service'
import { emptyBase, HANDOVER, type StoredBase, type StoredMemo } from './storedMemo'

/** Newest first. */
export const allMemos = (db: Db) => knownRows(db, db(memos))

export const isEntrusted = (memo: StoredMemo) => memo.handover?.memoType === HANDOVER.entrusted

export const isEntrustedTo = (memo: StoredMemo, { identityId }: Person) =>
  isEntrusted(memo) && !!memo.handover?.takerIds.includes(identityId)

/** What someone wrote, or takes part in. */
export const ownMemos = (db: Db, { identityId }: Person) =>
  allMemos(db).filter((memo) => [memo.identityId, ...memo.participantIds].includes(identityId))

export const mayEdit = (memo: StoredMemo, user: Person) =>
  memo.identityId === user.identityId || isEntrustedTo(memo, user)

export function readableMemo(db: Db, user: Person, id: string | undefined): StoredMemo {
  const memo = allMemos(db).find((candidate) => candidate.id === id)
  const readers = memo && [memo.identityId, ...memo.participantIds, ...(memo.handover?.takerIds ?? [])]
  if (!memo || !readers?.includes(user.identityId)) throw new Refused(400, '备忘不存在')
  return memo
}

export function editableMemo(db: Db, user: Person, id: string | undefined): StoredMemo {
  const memo = readableMemo(db, user, id)
  if (!mayEdit(memo, user)) throw new Refused(403, '没有操作权限')
  return memo
}

export function removeMemo(db: Db, { id }: StoredMemo): void {
  const kept = db(memos).filter((memo) => memo.id !== id && memo.seriesId !== id)
  db(memos).splice(0, Infinity, ...kept)
}

/** Takes dashes and slashes. */
export function storedTime(sent: string | null | undefined): string | null {
  if (!sent?.trim()) return null
  const time = readMoment(sent)
  if (!time) throw new Refused(400, '时间格式不正确')
  return timeText(time)
}

export const identityOfUser = (db: Db, { enterpriseId }: Person, userId: string) =>
  identitiesOfUser(db, userId).find((identity) => identity.enterpriseId === enterpriseId)?.identityId

function storedBase(sent: MemoBaseInfo): StoredBase {
  if (!sent.titleName) throw new Refused(400, '标题不能为空')
  const known = Object.entries(sent).filter(([field, value]) => field in emptyBase && value !== null)
  return {
    ...emptyBase,
    ...Object.fromEntries(known),
    startTime: storedTime(sent.startTime),
    endTime: storedTime(sent.endTime),
    repitEndTime: storedTime(sent.repitEndTime) ?? '',
    repitInterval: Number(sent.repitInterval) || 0,
    repitCount: Number(sent.repitCount) || 0,
  }
}

/** All that a save replaces. */
export const storedContent = (db: Db, user: Person, sent: SavedRecord) => ({
  base: storedBase(sent.wqspMemorandumBaseInfo),
  attachments: sent.wqspMemorandumInfoAttacList,
  images: sent.wqspMemorandumInfoImgList,
  labelIds: sent.wqspMemorandumInfoLabelList.map(({ labelId }) => labelId),
  participantIds: sent.wqspMemorandumInfoUserList.flatMap(
    ({ userId = '' }) => identityOfUser(db, user, userId) ?? [],
  ),
})

type NewMemo = Omit<StoredMemo, 'id' | 'createDate' | 'skippedDays'>

export function addMemo(db: Db, details: NewMemo): StoredMemo {
  const memo = { ...details, id: newId(db, 'memo'), createDate: timeText(), skippedDays: [] }
  db(memos).unshift(memo)
  return memo
}
