import { expect, test } from 'vitest'
import {
  groupButtonsByCategory,
  isButtonVisibleByExpression,
  isButtonVisibleByFlowState,
  sortMoreRelationLast,
} from './buttonRules'

const button = (buttonId: string, category = '') => ({
  buttonId,
  categoryId: category && `BTN_CATEGORY_${category}`,
})

test('buttons that do not fit into their group are moved behind "more"', () => {
  const [a1, b1, a2, c1, b2, a3, a4] = [
    button('a1'),
    button('b1', '0002'),
    button('a2', '0009'),
    button('c1', '0003'),
    button('b2', '0002'),
    button('a3', '0001'),
    button('a4'),
  ] as const
  expect(groupButtonsByCategory([a1, b1, a2, c1, b2, a3, a4], 3)).toEqual({
    BTN_CATEGORY_0001: { buttonList: [a1, a2, a3], moreButton: [a4], showMore: true },
    BTN_CATEGORY_0002: { buttonList: [b1, b2], moreButton: [], showMore: false },
    BTN_CATEGORY_0003: { buttonList: [c1], moreButton: [], showMore: false },
    BTN_CATEGORY_0000: {
      buttonList: [a1, b1, a2],
      moreButton: { BTN_CATEGORY_0001: [a3, a4], BTN_CATEGORY_0002: [b2], BTN_CATEGORY_0003: [c1] },
      showMore: true,
    },
  })
  expect(groupButtonsByCategory([])).toEqual({})
})

test('a button is hidden if its condition causes an error', () => {
  const isVisible = (publicFlag: string) =>
    isButtonVisibleByExpression({ publicFlag, businessExpression: '$item.a.b' }, {})
  expect([isVisible('1'), isVisible('0')]).toEqual([true, false])
})

test.each([
  ['1004', '2', '14'],
  ['1004', '3', ''],
  ['1011', '2', '124'],
  ['1011', '3', '1'],
  ['1011', undefined, ''],
  ['1002', undefined, '01234'],
])(
  'the status of a record decides whether a button is visible (button %s, data source %s, statuses "%s")',
  (buttonId, dataSources, statuses) => {
    const shown = [...'01234'].filter((businessStatus) =>
      isButtonVisibleByFlowState({ buttonId }, { dataSources, businessStatus }),
    )
    expect(shown.join('')).toBe(statuses)
  },
)

test('the button that shows related menus is the last button', () => {
  const buttons = ['302', 'A', 'B', '302', 'C'].map((id) => button(id))
  expect(sortMoreRelationLast(buttons)).toBe(buttons)
  expect(buttons.map(({ buttonId }) => buttonId)).toEqual(['A', 'B', 'C', '302', '302'])
})
