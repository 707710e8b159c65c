import { getCurrentInstance } from 'vue'
import { loadViewAhead } from '@/common/ui/lazy/lazyView'
import { useCodeAhead } from '@/common/use/useCodeAhead'

/** What most records are made of, in portions that keep no tap waiting. Rarer types come with their definition. */
const COMMON_TYPES = [
  ['input', 'textarea', 'number', 'money'],
  ['select', 'radio', 'checkbox'],
  ['date'],
  ['businessinput', 'user'],
]

/** For any list whose rows open records: the detail, the add form and the common fields load while it is idle. */
export function useRecordCodeAhead(isShown: () => boolean): void {
  const views = getCurrentInstance()?.appContext.components ?? {}
  const view = (name: string) => () => loadViewAhead(views[name])
  const fields = (types: string[]) => async () => (await import('./fieldCode')).loadFieldTypes(types)

  useCodeAhead(isShown, [view('ApplicationDetail'), ...COMMON_TYPES.map(fields), view('ApplicationAdd')])
}
