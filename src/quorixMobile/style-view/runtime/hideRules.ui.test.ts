import { describe, expect, it } from 'vitest'
import type { RecordQuery } from '../core/recordPlan'
import type { StyleModel } from '../core/types'
import type { HideRule } from '../core/visibility'
import { isShownByRule } from './hideRules'

describe('hide rules', () => {
  const decideOn = (rule: Partial<HideRule>, value: StyleModel, kind?: string, businessData?: string) =>
    isShownByRule(
      { model: 'news', type: '2', ...rule },
      {
        dataSourceValue: { news: value },
        models: { news: value },
        queryMap: { news: kind ? ({ type: kind } as RecordQuery) : undefined },
        objectParam: { city: '杭州' },
        currentBusinessData: { businessData },
      },
    )
  const loaded = (data: unknown): StyleModel => ({ loadStatus: '2', data })

  it.each<[string | undefined, string | undefined, StyleModel, boolean | undefined]>([
    ['2', undefined, loaded({ list: [1] }), true],
    ['2', undefined, loaded({ list: [], total: 0 }), false],
    ['2', undefined, loaded([1]), true],
    ['2', undefined, loaded({ total: 3 }), true],
    ['2', undefined, { loadStatus: '3', data: {} }, undefined],
    ['1', 'list', loaded({ total: 3 }), false],
    [undefined, 'details', loaded({ id: 'a' }), true],
    ['1', 'listOne', loaded({}), false],
    ['1', 'noload', loaded({ list: [1] }), undefined],
    ['1', undefined, loaded({ list: [1] }), undefined],
  ])(
    "take effect after the item's data has loaded (dataType %s, query type %s, %j)",
    (dataType, kind, value, hasData) => {
      expect(decideOn({ dataType }, value, kind)).toBe(hasData)
      expect(decideOn({ dataType, type: '1' }, value, kind)).toBe(
        hasData === undefined ? undefined : !hasData,
      )
    },
  )

  it.each([
    ['3', 'city', undefined, true],
    ['3', 'town', undefined, false],
    ['4', '$item.level > 1', '{"level":2}', true],
    ['4', '$item.owner.name', '{}', false],
    ['4', '!$item.level', 'unreadable', false],
    ['4', '$item.level', undefined, undefined],
  ])(
    'can use a page parameter or a JavaScript condition (dataType %s, "%s")',
    (dataType, model, businessData, isShown) => {
      expect(decideOn({ dataType, model, type: '1' }, loaded({}), undefined, businessData)).toBe(isShown)
    },
  )
})
