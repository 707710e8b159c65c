// The app merges the lists of components, routes and buttons of all folders. If two entries have the same
// name, path or id, only one of them is ever used, and no error appears. These tests find such pairs.
import { expect, test } from 'vitest'
import type { RouteRecordRaw } from 'vue-router'
import { recordButtons } from './business/actions/buttonActions'
import { shareMenuButtons } from './business/actions/handlers/share'
import { globalComponents } from './components'
import { embeds } from './embeds'
import { routes } from './routes'

type ListFiles = Record<string, Record<string, Record<string, unknown>>>

const repeated = (claims: string[]) => claims.filter((claim, index) => claims.indexOf(claim) !== index)

test.each<[string, ListFiles, Record<string, unknown>]>([
  ['global component', import.meta.glob('./*/**/components.ts', { eager: true }), globalComponents],
  [
    'embeddable component',
    import.meta.glob(['./*/**/embeds.ts', '!./foundation/actions/*'], { eager: true }),
    embeds,
  ],
])('no component replaces another one with the same name (%s)', (_, files, merged) => {
  const claims = Object.entries(files).flatMap(([file, lists]) =>
    Object.values(lists)
      .flatMap((list) => Object.entries(list))
      .map(([name, component]) => ({ file, name, component })),
  )
  const lost = claims.filter(({ name, component }) => merged[name] !== component)
  expect(claims).not.toEqual([])
  expect(lost.map(({ file, name }) => `${name} of ${file}`)).toEqual([])
})

function pagePaths(records: readonly RouteRecordRaw[], parent = ''): string[] {
  return records.flatMap(({ path, alias = [], children }) =>
    [path, alias].flat().flatMap((own) => {
      const whole = own.startsWith('/') ? own : `${parent}/${own}`
      return children?.length ? pagePaths(children, whole) : [whole]
    }),
  )
}

/**
 * Returns a path in the form in which the router compares paths. The router ignores upper and lower case, a
 * slash at the end, and the names of parameters.
 */
const asMatched = (path: string) => path.toLowerCase().replace(/:\w+/g, ':').replace(/\/$/, '')

test('no two routes have the same path', () => {
  expect(repeated(pagePaths(routes).map(asMatched))).toEqual([])
})

test('no two buttons have the same id', () => {
  expect(repeated(recordButtons.map(({ id }) => id))).toEqual([])
  expect(repeated(shareMenuButtons.map(({ id }) => id))).toEqual([])
})
