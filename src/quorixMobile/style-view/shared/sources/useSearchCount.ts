import { useStyleView } from '../../runtime/inject'
import type { StyleWidgetProps } from '../../widgets/styleWidgetProps'

/**
 * Returns a function that returns how often the search of a widget's data source has changed. The number stays the same
 * when another page is loaded, or when the same search is repeated.
 */
export function useSearchCount(owner: Pick<StyleWidgetProps, 'widget'>): () => number | undefined {
  const page = useStyleView()
  return () => page.dataSourceOptionsMap[owner.widget.options.remoteDataSource ?? '']?.searchCount.value
}
