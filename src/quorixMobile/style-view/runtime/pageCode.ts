// The code that an administrator has written for a page: its scripts and its style sheet.
import { onScopeDispose } from 'vue'
import {
  insertScopedRules,
  removeScopedRules,
  splitStyleRules,
} from '@/quorixMobile/designers-code/scopedStyles'
import { createScriptCompiler, mayUseStyleSheet, type Script } from '@/quorixMobile/designers-code/scripts'
import { empty, type PageState } from './pageState'

export function createPageCode({ definition }: PageState, formStyleKey: string, view: () => object) {
  const stylePrefix = `.wqms-${formStyleKey} `
  const eventFunction: Record<string, Script | undefined> = Object.create(null) as Record<string, Script>
  const compiler = () => createScriptCompiler(definition.value.given ?? undefined, view)
  const scripts = compiler()

  /**
   * Allows the page's scripts if the current page definition is trusted. Otherwise blocks them. Call this
   * function after each change of the definition, and before the data sources of the page are set up.
   */
  const checkTrust = () => void Object.assign(scripts, compiler())

  function setUp() {
    const { eventScript, styleSheets } = definition.value.config
    checkTrust()
    empty(eventFunction)
    for (const { key, func } of eventScript ?? []) {
      // An empty script is kept too, because it has a meaning: if the administrator leaves the "back" script
      // empty, the page simply closes.
      eventFunction[key] = scripts.compileHook(key, ['params'], func?.trim() || ';')
    }
    const isStyled = mayUseStyleSheet(definition.value.given ?? undefined)
    insertScopedRules(splitStyleRules(isStyled ? styleSheets : ''), stylePrefix)
  }

  onScopeDispose(() => removeScopedRules(stylePrefix))

  return { scripts, eventFunction, checkTrust, setUp }
}
