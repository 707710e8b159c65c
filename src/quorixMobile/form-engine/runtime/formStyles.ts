import { onScopeDispose } from 'vue'
import {
  insertScopedRules,
  removeScopedRules,
  splitStyleRules,
} from '@/quorixMobile/designers-code/scopedStyles'
import type { LiveForm } from './liveTypes'

/** Applies the administrator's style sheets to this form, and removes them when the form is closed. */
export function useFormStyles(form: LiveForm): void {
  // A form that is not trusted may come from any member. Its styles could hide or imitate parts of the page.
  if (!form.isTrusted) return
  const prefix = `.fm-${form.formStyleKey} `
  insertScopedRules(splitStyleRules(form.data.config.styleSheets), prefix)
  onScopeDispose(() => removeScopedRules(prefix))
}
