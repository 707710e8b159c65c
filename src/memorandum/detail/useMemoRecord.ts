import { computed, reactive, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { memoInfoApi } from '../api/memoInfoApi'
import { besideMemo } from '../parts/besideMemo'

export interface MemoSelector {
  selectType: string
  /** Of one occurrence. */
  startTime?: string
}

/** Holds the data of a request once it has come; after a failure it stays empty. */
export function answerOf<Data>(request: Promise<{ data: Data }>) {
  const answer = shallowRef<Data>()
  request.then(({ data }) => (answer.value = data), alreadyShown)
  return answer
}

/** A memo for reading. Its requests run side by side, and each fills its own rows. */
export function useMemoRecord(infoId: string, selector?: MemoSelector) {
  const isLoading = ref(true)
  /** A message may outlive its memo. */
  const isMissing = ref(false)

  async function read() {
    const answer = await memoInfoApi.getMemorandum(infoId, selector)
    isMissing.value = !answer.data?.wqspMemorandumBaseInfo
    return answer
  }
  const reading = read().finally(() => (isLoading.value = false))
  const record = answerOf(reading)
  const beside = besideMemo(() => reading, isMissing)

  return reactive({
    isLoading,
    isMissing,
    record,
    base: computed(() => record.value?.wqspMemorandumBaseInfo),
    labels: answerOf(memoInfoApi.getInfoLabels({ infoId }, beside)),
    attachments: answerOf(memoInfoApi.getInfoAttachments({ infoId }, beside)),
    images: answerOf(memoInfoApi.getInfoImages({ infoId }, beside)),
    beside,
  })
}

export type ReadMemo = ReturnType<typeof useMemoRecord>
