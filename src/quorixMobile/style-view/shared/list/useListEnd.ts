import { computed, nextTick, onScopeDispose, ref, watch } from 'vue'
import { isRecord } from '@/common/json'
import type { StyleModel } from '../../core/types'
import { recordsOf } from '../fields/useModelRows'

export interface PagedModel {
  /** Its data is a page: `list` holds all rows so far. */
  model?: StyleModel
  /** False: there is one load and no further page. */
  isPaged?: boolean
  /** Between reaching the end and asking for the next page. */
  delayMs?: number
}

/** Whether a list goes on, and the asking for its next page. */
export function useListEnd(list: PagedModel, askForMore: () => void) {
  const status = computed(() => list.model?.loadStatus)
  const timer = ref<ReturnType<typeof setTimeout>>()
  /** The last row when the page under way was asked for. It is the last one still after an empty page. */
  let lastBefore: unknown
  const wasPageEmpty = ref(false)
  const count = () => recordsOf(list.model?.data).length
  const lastRow = () => recordsOf(list.model?.data)[count() - 1]

  const isFinished = computed(() => {
    const { data, loadFinish } = list.model ?? {}
    const total = Number(isRecord(data) ? (data.total ?? NaN) : NaN)
    return !list.isPaged || !count() || !!loadFinish || wasPageEmpty.value || count() >= total
  })

  function cancel() {
    clearTimeout(timer.value)
    timer.value = undefined
  }

  function ask() {
    const { model } = list
    lastBefore = lastRow()
    askForMore()
    cancel()
    // Records that the host handed over have no further page, and asking changes nothing.
    void nextTick(() => (wasPageEmpty.value ||= list.model === model))
  }

  function loadMore() {
    if (timer.value) return
    if (list.delayMs) timer.value = setTimeout(ask, list.delayMs)
    else ask()
  }

  // A new query or its answer: a page that was wanted before belongs to the old one. The same query, read again without
  // a loading state, leaves it wanted.
  watch(
    () => list.model,
    (_, before) => {
      if (status.value !== '2' || before?.loadStatus !== '2') cancel()
      if (status.value === '1') return
      wasPageEmpty.value = status.value === '2' && !!lastBefore && lastRow() === lastBefore
      lastBefore = undefined
    },
  )
  onScopeDispose(cancel)

  return { isFinished, isLoading: computed(() => status.value === '1' || !!timer.value), loadMore }
}
