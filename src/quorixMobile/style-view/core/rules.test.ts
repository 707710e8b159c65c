import { describe, expect, it } from 'vitest'
import { planRecords, type PageFacts } from './recordPlan'
import type { DataOptions, ItemOptions } from './types'
import { startVisibility } from './visibility'

describe('when a page opens', () => {
  const rule = { customHidden: true, customHiddenModel: 'news' }

  it.each<[string, string, ItemOptions, boolean, boolean, boolean]>([
    [
      'a hidden item can appear later if it has a hide rule',
      'text',
      { hidden: true, ...rule },
      false,
      false,
      true,
    ],
    [
      'an item that is only for shared pages stays hidden on other pages, even if it has a hide rule',
      'text',
      { shareShow: true, ...rule },
      false,
      false,
      false,
    ],
    [
      'an item that is only for shared pages is visible in the preview of the page designer',
      'text',
      { shareShow: true },
      true,
      true,
      false,
    ],
    [
      'a template is visible even if it is only for shared pages',
      'template',
      { shareShow: true },
      false,
      true,
      false,
    ],
  ])('%s', (_, type, options, isTest, isShown, hasRule) => {
    const start = startVisibility({ type, key: 'a', model: 'a', options }, isTest)
    expect([start.isShown, Boolean(start.rule)]).toEqual([isShown, hasRule])
  })
})

describe('an item on a style page', () => {
  const own = { componentBusinessId: 'own', componentInstantRoute: 'news' }
  const page = { menuId: 'page', instantRoute: 'customer', businessId: 'c1' }
  const given = { businessData: [{ id: 'a' }, { id: 'b' }] }

  function summary(styleType: string | undefined, options: DataOptions, facts?: PageFacts) {
    const { query, model } = planRecords(options, { objectParam: { ...page, styleType }, ...facts })
    if (query?.type === 'noload') return model.data
    if (!query || !('searchData' in query)) return query?.type
    const { menuId, parentBusinessId } = query.searchData
    return [query.type, menuId, query.instantRoute, query.pageData.pageSize, parentBusinessId]
      .join(' ')
      .trim()
  }

  it.each<[string | undefined, DataOptions, PageFacts, unknown]>([
    ['1', { loadType: '1', ...own }, given, 'listOne own news 1'],
    ['1', { loadType: '1' }, given, { id: 'a' }],
    ['1', { loadType: '2' }, given, { list: given.businessData, instantRoute: 'customer' }],
    ['1', { loadType: '2', listNumber: '4' }, {}, 'list page customer 4'],
    ['1', { loadType: '3' }, { objectParam: { styleType: '1' } }, { list: [] }],
    ['2', { loadType: '1' }, {}, 'details'],
    ['2', { loadType: '3', businessType: '2', ...own }, {}, 'list own news 10 c1'],
    ['2', { loadType: '2' }, {}, { list: [] }],
    ['3', { loadType: '3', businessType: '2', pageSize: '20', ...own }, {}, 'list own news 20'],
    [undefined, { loadType: '1' }, given, {}],
    [undefined, { loadType: '4', ...own }, {}, 'details'],
    [
      '3',
      { loadType: '3', initDataType: '4', ...own },
      { initParams: { menuId: 'm', menuInstantRoute: 'r' } },
      'list m r 10',
    ],
    ['9', { loadType: '3', ...own }, {}, undefined],
  ])(
    'shows the records that its options and the type of the page require: %s, %j',
    (styleType, options, facts, expected) => {
      expect(summary(styleType, options, facts)).toEqual(expected)
    },
  )

  it('can limit its records by a fixed search value or a page parameter', () => {
    const searchColumn = [
      { searchKey: 'a', searchValue: 'x' },
      { searchKey: 'b', dynamicFlag: true, dynamicKey: 'businessId' },
      { searchKey: 'c', dynamicFlag: true, searchValue: 'y' },
    ]
    const { query } = planRecords({ loadType: '3', searchColumn, ...own }, { objectParam: page })
    expect(query).toHaveProperty('searchData.customSearchMap', { a: 'x', b: 'c1' })
  })
})
