// Makes linting of components twice as fast. ESLint only passes the script of a `.vue` file to TypeScript,
// but TypeScript also reads the whole file from the disk. If the two texts differ, TypeScript treats the
// component as changed and computes all types again. So the code below removes everything but the script from
// the text on the disk.
// In a few cases the two texts are still different, for example if a component has two script blocks. Linting
// is then slower, but still correct.
// Node loads this file before ESLint starts (see `lint/run.mjs`).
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
