import { getCurrentInstance } from 'vue'
import { preloadView } from '@/common/ui/lazy/lazyView'
import { useCodePreload } from '@/common/use/useCodePreload'

/**
 * The field types that most records contain. Their code is loaded in small groups, so that the page can react
 * to taps in between. The code of other types is loaded when a form needs it.
 */
const COMMON_TYPES = [
  ['input', 'textarea', 'number', 'money'],
  ['select', 'radio', 'checkbox'],
  ['date'],
  ['businessinput', 'user'],
]

/**
 * Makes records open faster. While the browser is idle, loads the code of the detail page, of the add form
 * and of the most common field types. Call it in every list whose rows open records.
 */
export function useRecordPagePreload(isShown: () => boolean): void {
  const views = getCurrentInstance()?.appContext.components ?? {}
  const view = (name: string) => () => preloadView(views[name])
  const fields = (types: string[]) => async () => (await import('./fieldCode')).loadFieldTypes(types)

  useCodePreload(isShown, [view('ApplicationDetail'), ...COMMON_TYPES.map(fields), view('ApplicationAdd')])
}
