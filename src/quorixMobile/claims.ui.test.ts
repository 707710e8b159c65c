// Lists are merged silently: of two claims to one name, path or id, one would just never be reached.
import { expect, test } from 'vitest'
import type { RouteRecordRaw } from 'vue-router'
import { menuButtons, recordButtons } from './business/actions/buttonActions'
import { globalComponents } from './components'
import { embeds } from './embeds'
import { routes } from './routes'

type ListFiles = Record<string, Record<string, Record<string, unknown>>>

const repeated = (claims: string[]) => claims.filter((claim, index) => claims.indexOf(claim) !== index)

test.each<[string, ListFiles, Record<string, unknown>]>([
  ['global component', import.meta.glob('./*/**/components.ts', { eager: true }), globalComponents],
  ['embed', import.meta.glob(['./*/**/embeds.ts', '!./foundation/actions/*'], { eager: true }), embeds],
])('every %s that a folder lists is the one that the app has by that name', (_, files, merged) => {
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

/** The router minds neither case, nor a last slash, nor what a parameter is called. */
const asMatched = (path: string) => path.toLowerCase().replace(/:\w+/g, ':').replace(/\/$/, '')

test('no route path is claimed twice', () => {
  expect(repeated(pagePaths(routes).map(asMatched))).toEqual([])
})

test('no button id is claimed twice', () => {
  expect(repeated(recordButtons.map(({ id }) => id))).toEqual([])
  expect(repeated(menuButtons.map(({ id }) => id))).toEqual([])
})
