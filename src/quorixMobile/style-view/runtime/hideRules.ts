import { watch } from 'vue'
import { isRecord } from '@/common/json'
import { decide, type HideRule, type RuleFacts } from '../core/visibility'
import { liveRecord } from './liveRecord'
import type { StyleView } from './types'

/** Lets each rule show and hide its item, for as long as the calling scope lasts. */
export function followHideRules(
  view: StyleView,
  rules: Record<string, HideRule>,
  queryKindOf: RuleFacts['queryKindOf'],
): void {
  // Page parameters decide once.
  const parameters = { ...view.objectParam }
  const facts: RuleFacts = {
    queryKindOf,
    sourceOf: (key) => view.dataSourceValue[key],
    modelOf: (model) => view.models[model],
    parameterOf: (name) => parameters[name],
    record: () => (isRecord(view.currentBusinessData) ? liveRecord(view.currentBusinessData) : undefined),
  }

  for (const [model, rule] of Object.entries(rules)) {
    function carryOut(isShown: boolean | undefined) {
      if (isShown !== undefined) view[isShown ? 'display' : 'hide'](model)
    }
    watch(() => decide(rule, facts), carryOut, { immediate: true })
  }
}
