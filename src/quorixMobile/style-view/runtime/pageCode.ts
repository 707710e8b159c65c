// What the designer wrote: the page's scripts and its style sheet.
import { onScopeDispose } from 'vue'
import {
  insertScopedRules,
  removeScopedRules,
  splitStyleRules,
} from '@/quorixMobile/designers-code/scopedStyles'
import { createScripts, type Script } from '@/quorixMobile/designers-code/scripts'
import { empty, type PageState } from './pageState'

export function createPageCode({ definition }: PageState, formStyleKey: string, view: () => object) {
  const stylePrefix = `.wqms-${formStyleKey} `
  const eventFunction: Record<string, Script | undefined> = Object.create(null) as Record<string, Script>
  const compiler = () => createScripts(definition.value.given ?? undefined, view)
  const scripts = compiler()

  /** Trust belongs to one definition, so a new one is looked at again before its data sources are set up. */
  const checkTrust = () => void Object.assign(scripts, compiler())

  function setUp() {
    const { eventScript, styleSheets } = definition.value.config
    checkTrust()
    empty(eventFunction)
    for (const { key, func } of eventScript ?? []) {
      // An empty "back" script is how a designer says that the page simply closes.
      eventFunction[key] = scripts.compileHook(key, ['params'], func?.trim() || ';')
    }
    insertScopedRules(splitStyleRules(scripts.isTrusted ? styleSheets : ''), stylePrefix)
  }

  onScopeDispose(() => removeScopedRules(stylePrefix))

  return { scripts, eventFunction, checkTrust, setUp }
}
