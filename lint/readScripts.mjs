// Preloaded by the linter. The compiler reads a component as it stands in its file, but a rule hands it the script alone.
// To the compiler that was a change, after which it worked out all types anew, for each of a thousand components. Here it
// reads the script from the start. Where the two still differ, as with two scripts, it only takes longer.
import { createRequire } from 'node:module'

/** The linter's own copy, which an import would not give. @type {import('typescript')} */
const { sys } = createRequire(import.meta.url)('typescript')
const readFile = sys.readFile.bind(sys)

sys.readFile = (path, encoding) => {
  const text = readFile(path, encoding)
  if (text === undefined || !path.endsWith('.vue')) return text
  return /<script\b[^>]*>([^]*?)<\/script>/.exec(text)?.[1] ?? ''
}
