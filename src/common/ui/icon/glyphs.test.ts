import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

// If a name had two lines, the second one would silently change that icon on every screen.
test('each icon is defined only once', () => {
  const sheet = readFileSync('src/common/ui/icon/glyphs.css', 'utf8')
  const names = [...sheet.matchAll(/^\.icon-([\w-]+) \{.*\}$/gm)].map(([, name]) => name)
  expect(names).toHaveLength(sheet.split('.icon-').length - 1)
  expect(names).toEqual([...new Set(names)].sort())
})
