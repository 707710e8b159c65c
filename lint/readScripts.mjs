// Node loads this file before ESLint starts (see `lint/run.mjs`). It halves the time for linting components,
// by making TypeScript read only the script of a `.vue` file. Without it, TypeScript reads the whole
// component from the disk, but ESLint passes only the script. TypeScript then sees a changed file and
// computes all types again, for each of a thousand components. If the two texts still differ, as in a
// component with two script blocks, linting is only slower.
import { createRequire } from 'node:module'

/**
 * The same copy of TypeScript that the linter uses. An `import` would load another one.
 *
 * @type {import('typescript')}
 */
const { sys } = createRequire(import.meta.url)('typescript')
const readFile = sys.readFile.bind(sys)

sys.readFile = (path, encoding) => {
  const text = readFile(path, encoding)
  if (text === undefined || !path.endsWith('.vue')) return text
  return /<script\b[^>]*>([^]*?)<\/script>/.exec(text)?.[1] ?? ''
}
