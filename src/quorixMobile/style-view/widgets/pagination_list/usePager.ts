import { computed, ref, watch } from 'vue'
import { isRecord } from '@/common/json'
import type { Paging } from '@/common/types/envelope'
import { useStyleView } from '../../runtime/inject'
import type { StyleWidgetProps } from '../defineStyleWidget'

const USUAL_PAGE_SIZE = 10
const SAMPLE_TOTAL = 40

/** The page that a widget shows. It follows the answers, whoever asked for them. */
export function usePager(
  owner: Pick<StyleWidgetProps, 'widget' | 'data' | 'preview'>,
  ask: { reloadPage(paging: Paging): void; refresh(): void },
) {
  const page = useStyleView()
  const pageNum = ref(1)
  const pageSize = computed(() => Number(owner.widget.options.pageSize) || USUAL_PAGE_SIZE)
  const total = computed(() => {
    const data = owner.data?.data
    return owner.preview ? (isRecord(data) && Number(data.total)) || 0 : SAMPLE_TOTAL
  })

  function sourceKey() {
    const { initDataType, remoteDataSource } = owner.widget.options
    return initDataType === '2' ? remoteDataSource : undefined
  }

  function lastAskedFor(): number {
    const key = sourceKey()
    if (key) return Number(page.dataSourceOptionsMap[key]?.options.params.pageNum) || 1
    const query = page.queryMap[owner.widget.model]
    return (query && 'pageData' in query && query.pageData?.pageNum) || 1
  }

  watch(
    () => owner.data,
    (model) => model?.loadStatus === '2' && (pageNum.value = lastAskedFor()),
    { immediate: true },
  )

  function turnTo(wanted: number) {
    const paging = { pageSize: pageSize.value, pageNum: wanted }
    const key = sourceKey()
    if (!owner.preview) pageNum.value = wanted
    else if (key) void page.reloadSourcePage(key, paging)
    else ask.reloadPage(paging)
  }

  const retry = () => (lastAskedFor() > 1 ? turnTo(lastAskedFor()) : ask.refresh())

  // Records count as "not loaded" while their first request is under way; a source only while nobody has sent it.
  const status = computed(() => {
    const loadStatus = owner.preview ? owner.data?.loadStatus : undefined
    return loadStatus === '0' && page.queryMap[owner.widget.model]?.type === 'list' ? '1' : loadStatus
  })

  return { status, pageNum, pageSize, total, turnTo, retry }
}
