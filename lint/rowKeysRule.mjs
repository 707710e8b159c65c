const REMOVES = /^(on|handle)?(remove|delete|drop|forget)/i

/** @returns Whether `v-for="(row, index) in rows"` stands beside `:key="index"`. */
function isKeyedByPosition(element) {
  const expressionOf = (name, argument) =>
    element.startTag.attributes.find(
      ({ directive, key }) => directive && key.name.name === name && key.argument?.name === argument,
    )?.value?.expression
  const position = expressionOf('for')?.left[1]
  return position !== undefined && expressionOf('bind', 'key')?.name === position.name
}

/**
 * Of rows that are keyed by position, the next one takes over the buttons of one that is removed. Nothing on the screen
 * has then changed under the finger, and the second half of a double tap removes it too.
 *
 * @type {import('eslint').Rule.RuleModule}
 */
export const rowKeysRule = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const { sourceCode } = context
    if (sourceCode.text.includes('shieldThisTap')) return {}
    const visitor = {
      'VAttribute[key.name.name="on"] Identifier'(node) {
        if (!REMOVES.test(node.name)) return
        for (let around = node.parent; around; around = around.parent)
          if (around.type === 'VElement' && isKeyedByPosition(around))
            return context.report({
              node,
              message: 'Key the rows by what they are, or call `shieldThisTap` first.',
            })
      },
    }
    return sourceCode.parserServices.defineTemplateBodyVisitor?.(visitor) ?? {}
  },
}
