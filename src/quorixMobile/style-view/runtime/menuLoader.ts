import { alreadyShown } from '@/common/http/failure'
import { answered, appended, failed, loading } from '../core/recordModels'
import type { MenuQuery } from '../core/recordPlan'
import type { StyleModel } from '../core/types'
import type { ReadMembers } from './types'

export interface ModelSlot {
  get(): StyleModel | undefined
  set(model: StyleModel): void
}

/** Loads one model from a menu. Only its newest request counts, and no page is skipped. */
export function createMenuLoader(query: MenuQuery, slot: ModelSlot, reads: ReadMembers) {
  let underWay: Promise<void> | undefined
  /** Rises whenever the rows are asked for anew. */
  let round = 0
  /** The model's rows, if any, are those of an earlier query: nothing can be joined to them. */
  let isOutdated = true

  async function request(pageNum: number, isAppending: boolean) {
    const ownRound = round
    const { instantRoute, pageData, searchData } = query
    try {
      const page = await reads.getBusinessList(instantRoute, {
        pageData: { ...pageData, pageNum },
        searchData,
      })
      if (ownRound !== round) return
      query.pageData.pageNum = pageNum
      isOutdated = false
      slot.set(isAppending ? appended(query, page, slot.get()) : answered(query, page))
    } catch (error) {
      alreadyShown(error)
      if (ownRound === round) slot.set(failed(query, slot.get()))
    } finally {
      if (ownRound === round) underWay = undefined
    }
  }

  /** Replaces the rows by the query's page. */
  function load(): Promise<void> {
    round++
    isOutdated = true
    return (underWay = request(query.pageData.pageNum, false))
  }

  function reload(): Promise<void> {
    slot.set(loading(slot.get()))
    return load()
  }

  async function loadMore(pageNum?: number): Promise<void> {
    const ownRound = round
    while (underWay) await underWay
    if (ownRound !== round) return
    if (isOutdated) return reload()
    slot.set(loading(slot.get()))
    await (underWay = request(pageNum ?? Number(query.pageData.pageNum) + 1, true))
  }

  return { load, reload, loadMore }
}
