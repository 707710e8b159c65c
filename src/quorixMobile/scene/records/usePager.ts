import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import type { Page, Paging } from '@/common/types/envelope'
import { useLatest } from '@/common/use/useLatest'

/** One page at a time, of which the user picks the next. A page counts once its rows are there. */
export function usePager<Row>(
  load: (paging: Paging) => Promise<Page<Row> | null | undefined>,
  pageSize: number,
) {
  const rows = shallowRef<Row[]>([])
  const total = ref(0)
  const pageNum = ref(1)
  const state = ref<'idle' | 'loading' | 'ready' | 'failed'>('idle')
  const latest = useLatest()
  let wanted = 1

  async function show(next: number) {
    wanted = next
    const isLatest = latest.start()
    state.value = 'loading'
    try {
      const page = await load({ pageNum: next, pageSize })
      if (!isLatest()) return
      rows.value = page?.list ?? []
      total.value = Number(page?.total ?? rows.value.length)
      pageNum.value = next
      state.value = 'ready'
    } catch (error) {
      alreadyShown(error)
      if (isLatest()) state.value = 'failed'
    }
  }

  return {
    rows,
    total: computed(() => total.value),
    pageNum: computed(() => pageNum.value),
    state: computed(() => state.value),
    show,
    retry: () => show(wanted),
  }
}
