// Halves the time for linting components. ESLint passes only the script of a `.vue` file to TypeScript. With
// this file, TypeScript also reads only the script from the disk. If the two texts were different, TypeScript
// would treat the component as changed and compute all types again, for each of a thousand components. They
// still differ in a few cases, for example in a component with two script blocks. Then linting is only
// slower. Node loads this file before ESLint starts (see `lint/run.mjs`).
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
