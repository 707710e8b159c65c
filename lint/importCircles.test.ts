import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { fromRoot } from '../build/paths'

// If two files import each other and use the imported values while loading, one of them finds these values
// undefined. Which of the two depends on the file that is loaded first.

const isCode = (file: string) => /\.(ts|vue)$/.test(file) && !/\.(test|d)\.ts$/.test(file)
const files = new Set(readdirSync(fromRoot('src'), { recursive: true, encoding: 'utf8' }).filter(isCode))

/**
 * Matches static imports and re-exports, except those that begin with `import type` or `export type`. The two
 * groups are the imported names and the path.
 */
const IMPORT = /^(?:import|export)\s+(?!type\b)(?:([^'"`;]+)\sfrom\s+)?'([^']+)'/gm
const isTypes = (names = '') => /^\{(\s*type\s[^,}]+,?)+\s*\}$/.test(names)

function importsOf(file: string) {
  const found = readFileSync(fromRoot(`src/${file}`), 'utf8').matchAll(IMPORT)
  return [...found].flatMap(([, names, from = '']) => {
    const path = from.startsWith('@/') ? from.slice(2) : from.startsWith('.') && join(file, '..', from)
    const imported = path && [path, `${path}.ts`].find((name) => files.has(name))
    return imported && !isTypes(names) ? [imported] : []
  })
}

test('there are no circular imports', () => {
  const done = new Set<string>()
  const circles: string[][] = []
  function follow(file: string, way: string[]) {
    if (way.includes(file)) circles.push([...way.slice(way.indexOf(file)), file])
    if (done.has(file)) return
    done.add(file)
    for (const next of importsOf(file)) follow(next, [...way, file])
  }
  for (const file of files) follow(file, [])
  expect(circles).toEqual([])
})
