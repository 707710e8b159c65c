import { computed, ref, watch } from 'vue'
import { isRecord } from '@/common/json'
import { useStyleView } from '../../runtime/inject'
import type { StyleWidgetProps } from '../../widgets/defineStyleWidget'
import { recordsOf } from '../fields/useModelRows'

const SAMPLE_ROWS = [{}, {}]

/** The rows of a widget's data source, and the ways to filter and page them. */
export function useSourceRows(owner: Pick<StyleWidgetProps, 'widget' | 'data' | 'preview'>) {
  const page = useStyleView()
  const key = () => owner.widget.options.remoteDataSource ?? ''

  const isFiltering = ref(false)
  /** The source's state, read anew with every change of the model. */
  const source = computed(() => ({ status: owner.data?.loadStatus, ...page.dataSourceOptionsMap[key()] }))
  watch(source, ({ status }) => status !== '1' && (isFiltering.value = false))

  /** What the model holds answers the newest query, and not an earlier one. */
  const isCurrent = computed(() => !isFiltering.value && !source.value.isOutdated)
  const answer = computed(() => (isCurrent.value ? owner.data?.data : undefined))

  const rows = computed(() => {
    const found: unknown[] = owner.preview ? recordsOf(answer.value) : SAMPLE_ROWS
    return found.filter(isRecord).map((fields, index) => ({ id: String(index), fields }))
  })

  // Other widgets filter the source too. A further page, or the same query again, keeps the reader's place.
  const shownQuery = ref('')
  watch(
    () => recordsOf(owner.data?.data)[0],
    () => (shownQuery.value = JSON.stringify({ ...page.getDataSourceParams(key()), pageNum: undefined })),
    { immediate: true },
  )

  async function send(values: object) {
    if (owner.preview) await page.filterSource(key(), values)
  }

  return {
    rows,
    /** Changes when the rows are those of another query. */
    shownQuery,
    /** Nothing until the newest query has been answered. */
    total: computed(() => {
      if (!owner.preview) return rows.value.length
      const { list, total } = isRecord(answer.value) ? answer.value : ({} as Record<string, unknown>)
      return Array.isArray(list) ? Number(total) || list.length : undefined
    }),
    /** A source without a page number would answer "more" with the same rows for ever. */
    hasPages: computed(() => source.value.options?.params.pageNum !== undefined),
    /** Also the retry: after a failed query it asks for the first page, after a failed page for that one. */
    more: () => page.moreSourcePage(key()),
    /** Page 1 again; the rows stay meanwhile. */
    resend: send,
    /** A new query; the rows go at once. */
    filter(values: object) {
      isFiltering.value = true
      return send(values)
    },
  }
}

export type SourceRowsState = ReturnType<typeof useSourceRows>
