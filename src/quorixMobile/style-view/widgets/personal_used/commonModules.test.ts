import { expect, test } from 'vitest'
import { badgeOf, componentOf, modulesToSave } from './commonModules'

const shortcut = (moduleType: string, moduleId: string) => ({
  moduleType,
  moduleId,
  moduleName: '',
  moduleImg: '',
})
const [view, board, app] = [shortcut('4', 'a'), shortcut('3', 'a'), shortcut('5', 'b')]

test('saving the shortcuts without a change keeps their order', () => {
  expect(modulesToSave([view, app], [app, view].map(componentOf))).toEqual([view, app])
  expect(modulesToSave([view, view, app], [view, view, app, board].map(componentOf))).toEqual([
    app,
    board,
    view,
  ])
})

test.each([
  ['2005', 'one', 3],
  ['2005', 'unknown', 0],
  ['7001', 'one', 7],
  ['1', 'one', undefined],
])(
  'the badge of a shortcut shows the number of open tasks (model id %s, unit "%s"): %s',
  (modelId, unit, count) => {
    const tasks = {
      one: { undoTaskCount: 3 },
      two: { undoTaskCount: 4 },
      odd: { undoTaskCount: '9' },
      none: null,
    }
    expect(badgeOf({ ...app, modelId }, unit, tasks)).toBe(count)
  },
)
