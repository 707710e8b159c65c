// There is one editor. This is all that differs between writing a new schedule and editing a stored memo.
import { memoInfoApi } from '../api/memoInfoApi'
import { displayTexts } from '../core/draftTimes'
import type { MemoBaseInfo, SavedRecord } from '../core/record'
import { createMemoSaver } from './createMemoSaver'

export interface StoredTarget {
  id: string
  /** "0" a memo, "1" a schedule, "2" one occurrence of a series. */
  selectType: string
  startTime: string
  /** "1": only this occurrence is saved. */
  isCur: string
}

export interface Variant {
  title: string
  tellsShellItHasLoaded: boolean
  /** How the back arrow leaves: by closing the web view, or one step back. */
  cancel: 'close' | 'back'
  /** After a new start, the end's picker opens there, and not at the former end. */
  endPickerFollowsStart: boolean
  /** A whole-day entry may end two months after its start at the latest. */
  limitsWholeDayEnd: boolean
  /** The rule panel opens as it was left, and not with the form's rule. */
  keepsRulePanel: boolean
  offersPastSeriesEnd: boolean
  isOccurrence: boolean
  /** What joins the base fields on saving. */
  ownFields: (base: MemoBaseInfo) => object
  send: (record: SavedRecord) => Promise<unknown>
}

export const newVariant = (): Variant => ({
  title: '新建日程',
  tellsShellItHasLoaded: true,
  cancel: 'close',
  endPickerFollowsStart: true,
  limitsWholeDayEnd: false,
  keepsRulePanel: true,
  offersPastSeriesEnd: false,
  isOccurrence: false,
  ownFields: displayTexts,
  send: createMemoSaver(),
})

export const editVariant = ({ selectType, isCur }: StoredTarget): Variant => ({
  title: '编辑备忘',
  tellsShellItHasLoaded: false,
  cancel: 'back',
  endPickerFollowsStart: false,
  limitsWholeDayEnd: true,
  keepsRulePanel: false,
  offersPastSeriesEnd: true,
  isOccurrence: isCur === '1',
  ownFields: () => ({ dealFlag: selectType === '0' ? '0' : '1' }),
  send: isCur === '1' ? memoInfoApi.updateOneDay : memoInfoApi.saveFast,
})
