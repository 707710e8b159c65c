import { getCurrentInstance } from 'vue'
import { preloadView } from '@/common/ui/lazy/lazyView'
import { useCodePreload } from '@/common/use/useCodePreload'

/**
 * The field types that most records contain. They are loaded group by group, so that the page can react to
 * taps in between. The code of rarer types is loaded when a form needs it.
 */
const COMMON_TYPES = [
  ['input', 'textarea', 'number', 'money'],
  ['select', 'radio', 'checkbox'],
  ['date'],
  ['businessinput', 'user'],
]

/**
 * Call it in every list whose rows open records. While the page is idle, it loads the code of the record's
 * detail page, of the add form and of the most common field types, so that they open faster.
 */
export function useRecordPagePreload(isShown: () => boolean): void {
  const views = getCurrentInstance()?.appContext.components ?? {}
  const view = (name: string) => () => preloadView(views[name])
  const fields = (types: string[]) => async () => (await import('./fieldCode')).loadFieldTypes(types)

  useCodePreload(isShown, [view('ApplicationDetail'), ...COMMON_TYPES.map(fields), view('ApplicationAdd')])
}
