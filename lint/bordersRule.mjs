import { relative, sep } from 'node:path'
import { fileURLToPath } from 'node:url'
import { layerOf, objectionTo, unknownFolder } from './borders.mjs'

const SOURCE_FOLDER = fileURLToPath(new URL('../src', import.meta.url))

/** Selectors for all places where code can refer to another file. */
const sources = [
  ':matches(ImportDeclaration, ExportNamedDeclaration, ExportAllDeclaration) > .source',
  ':matches(ImportExpression, TSImportType) > .source',
  'CallExpression[callee.object.type="MetaProperty"][callee.property.name="glob"] > .arguments:first-child',
  'NewExpression[callee.name="URL"][arguments.1.object.type="MetaProperty"] > .arguments:first-child',
]

/**
 * Returns the paths that a syntax node contains. A computed part becomes the wildcard `*`, because the
 * bundler treats it the same way.
 */
function pathsIn(node) {
  if (node.type === 'ArrayExpression') return node.elements.flatMap(pathsIn)
  if (node.type === 'TemplateLiteral') return [node.quasis.map(({ value }) => value.cooked).join('*')]
  return [typeof node.value === 'string' ? node.value : '*']
}

/** Returns the values of `src` attributes such as `<style src="…">` in a component's file. */
function blockSources({ parserServices }) {
  const blocks = parserServices.getDocumentFragment?.()?.children ?? []
  return blocks
    .flatMap((block) => block.startTag?.attributes ?? [])
    .filter(({ key, value }) => key.name === 'src' && value)
    .map(({ value }) => value)
}

/**
 * Reports imports that the table in `layers.mjs` does not allow, and files in folders that are missing from
 * the table. This is a rule of our own, because it also has to check `import.meta.glob`, `new URL` and the
 * `src` of a component's style block.
 *
 * @type {import('eslint').Rule.RuleModule}
 */
export const bordersRule = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const file = relative(SOURCE_FOLDER, context.filename).replaceAll(sep, '/')
    if (!layerOf(file))
      return { Program: () => context.report({ loc: { line: 1, column: 0 }, message: unknownFolder(file) }) }

    function check(node) {
      for (const source of pathsIn(node)) {
        const message = objectionTo(file, source)
        if (message) context.report({ node, message })
      }
    }
    return { [sources.join(', ')]: check, Program: () => blockSources(context.sourceCode).forEach(check) }
  },
}
