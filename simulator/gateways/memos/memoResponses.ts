// Creates the responses about memos.
import { moment } from '@/common/time/moment'
import type { MemoListItem } from '@/memorandum/core/listTypes'
import type { MemoBaseInfo, MemorandumRecord } from '@/memorandum/core/record'
import { memoLabels, memoSources, remindTypes } from '../../data/memoChoices'
import type { Db } from '../../world/db'
import { memberListEntry, nameOf, type Person } from '../../world/people'
import { isEntrusted, isEntrustedTo } from './memoStore'
import { startDays, timesOn } from './series'
import type { StoredMemo } from './storedMemo'

const namesOf = (db: Db, identityIds: string[]) => identityIds.map((id) => nameOf(db, id)).join(',')

const reminderName = (remindId: string) => remindTypes.find(({ id }) => id === remindId)?.name ?? ''

/**
 * Returns the labels of a memo. `labelId` is the id of the label. `id` is the id of the link between memo and
 * label.
 */
export const labelsOf = (db: Db, memo: StoredMemo) =>
  memo.labelIds
    .flatMap((labelId) => db(memoLabels).filter(({ id }) => id === labelId))
    .map(({ id, labelName, labelColor }) => ({ id: `${memo.id}.${id}`, labelId: id, labelName, labelColor }))

export const participantsOf = (db: Db, memo: StoredMemo) =>
  memo.participantIds.map((identityId) => ({
    ...memberListEntry(db, identityId),
    id: `${memo.id}.${identityId}`,
    infoId: memo.id,
    entrustType: '',
    userType: '',
  }))

function entrustment(db: Db, memo: StoredMemo, reader: Person): Partial<MemoBaseInfo> {
  if (isEntrustedTo(memo, reader)) return { entrusted: '1', entrustName: nameOf(db, memo.identityId) }
  if (!isEntrusted(memo) || memo.identityId !== reader.identityId) return {}
  const [takerId] = memo.handover?.takerIds ?? []
  return { entrustUser: takerId, entrustName: nameOf(db, takerId) }
}

/**
 * Returns a memo in the format of the responses. `showDay` is only needed for a repeating memo: the day of
 * one occurrence. The client sends this day back when the user saves the memo. So the server finds the
 * occurrence even if the user has changed the start time.
 */
export function memoResponse(db: Db, memo: StoredMemo, reader: Person, showDay?: string): MemorandumRecord {
  const { id, base, handover } = memo
  return {
    wqspMemorandumBaseInfo: {
      ...base,
      ...(showDay && { showDay, ...timesOn(base, showDay) }),
      ...entrustment(db, memo, reader),
      id,
      remindName: reminderName(base.remindId),
      remindName2: reminderName(base.remindId2),
      repitFlag: base.repitType ? '1' : '0',
    },
    wqspMemorandumInfoAttacList: memo.attachments,
    wqspMemorandumInfoImgList: memo.images,
    wqspMemorandumInfoLabelList: labelsOf(db, memo),
    wqspMemorandumInfoUserList: participantsOf(db, memo),
    userNames: namesOf(db, memo.participantIds),
    wqspMemorandumInfoArranged: handover && {
      ...handover.dispatch,
      memoType: handover.memoType,
      startTime: handover.startTime,
      endTime: handover.endTime,
      userNames: namesOf(db, handover.takerIds),
    },
  }
}

/** Returns a memo as a row of the memo lists. */
export function listItem(db: Db, memo: StoredMemo): MemoListItem {
  const { titleName, dealFlag, importDegree, startTime, dataSource } = memo.base
  return {
    id: memo.id,
    titleName,
    dealFlag,
    importDegree,
    startTime,
    labels: labelsOf(db, memo),
    createDate: memo.createDate,
    createUserName: nameOf(db, memo.identityId),
    dataSourceName: memoSources.find(({ configKey }) => configKey === dataSource)?.configValue ?? '',
    attacSum: String(memo.attachments.length || ''),
    // The first day of the memo. For a repeating memo, this can be later than the start time: days that were
    // deleted, or changed into a separate memo, are left out.
    showDay: startDays(memo, moment(startTime).add(2, 'year'))[0] ?? null,
  }
}
