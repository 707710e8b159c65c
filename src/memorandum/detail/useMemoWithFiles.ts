import { computed, reactive, ref, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { memoInfoApi } from '../api/memoInfoApi'
import { noSecondErrorOptions } from '../parts/noSecondErrorOptions'

export interface MemoSelector {
  selectType: string
  /** The start of the occurrence, if only one occurrence of a series is loaded. */
  startTime?: string
}

/**
 * Returns a ref with the data of the response. It is undefined while the request is pending, and after a
 * failure.
 */
export function dataRefOf<Data>(request: Promise<{ data: Data }>) {
  const answer = shallowRef<Data>()
  request.then(({ data }) => (answer.value = data), logUnlessShown)
  return answer
}

/**
 * Loads a memo with its labels and files. The requests run in parallel. The details appear as soon as the
 * memo itself has loaded, without waiting for the labels and files.
 */
export function useMemoWithFiles(infoId: string, selector?: MemoSelector) {
  const isLoading = ref(true)
  /** True if the memo was deleted. A chat message may still link to it. */
  const isMissing = ref(false)

  async function read() {
    const answer = await memoInfoApi.getMemorandum(infoId, selector)
    isMissing.value = !answer.data?.wqspMemorandumBaseInfo
    return answer
  }
  const reading = read().finally(() => (isLoading.value = false))
  const record = dataRefOf(reading)
  const partOptions = noSecondErrorOptions(() => reading, isMissing)

  return reactive({
    isLoading,
    isMissing,
    record,
    base: computed(() => record.value?.wqspMemorandumBaseInfo),
    labels: dataRefOf(memoInfoApi.getInfoLabels({ infoId }, partOptions)),
    attachments: dataRefOf(memoInfoApi.getInfoAttachments({ infoId }, partOptions)),
    images: dataRefOf(memoInfoApi.getInfoImages({ infoId }, partOptions)),
    partOptions,
  })
}

export type ReadMemo = ReturnType<typeof useMemoWithFiles>
