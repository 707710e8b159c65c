import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

// A second line for a name would silently change that glyph on every screen.
test('each glyph has one line, in the order of the names', () => {
  const sheet = readFileSync('src/common/ui/icon/glyphs.css', 'utf8')
  const names = [...sheet.matchAll(/^\.icon-([\w-]+) \{.*\}$/gm)].map(([, name]) => name)
  expect(names).toHaveLength(sheet.split('.icon-').length - 1)
  expect(names).toEqual([...new Set(names)].sort())
})
