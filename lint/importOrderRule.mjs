/**
 * Returns a text by which imports can be sorted. Packages come first, then files of `src/`, then relative
 * imports (`../../` before `../` and `./`). Inside each group, imports are sorted by path.
 */
function placeOf({ source: { value } }) {
  const group = value.startsWith('.') ? 2 : value.startsWith('@/') ? 1 : 0
  return `${group}${value.toLowerCase()}`
}

/**
 * Sorts imports. Never moves an import past a comment, or past an import without names (usually a style
 * sheet), because the order may matter there.
 *
 * @type {import('eslint').Rule.RuleModule}
 */
export const importOrderRule = {
  meta: { type: 'layout', fixable: 'code', schema: [] },
  create(context) {
    const { text } = context.sourceCode

    function check(run) {
      const sorted = [...run].sort((a, b) => (placeOf(a) < placeOf(b) ? -1 : placeOf(a) > placeOf(b) ? 1 : 0))
      const misplaced = run.find((node, index) => node !== sorted[index])
      if (!misplaced) return
      context.report({
        node: misplaced,
        message: 'Sort the imports: `npx eslint --fix` does it.',
        fix: (fixer) =>
          run.map((node, index) => fixer.replaceText(node, context.sourceCode.getText(sorted[index]))),
      })
    }

    return {
      Program({ body }) {
        let run = []
        for (const node of body) {
          const isSortable = node.type === 'ImportDeclaration' && node.specifiers.length > 0
          const isNext = run.length > 0 && !text.slice(run.at(-1).range[1], node.range[0]).trim()
          if (isSortable && isNext) run.push(node)
          else {
            check(run)
            run = isSortable ? [node] : []
          }
        }
        check(run)
      },
    }
  },
}
