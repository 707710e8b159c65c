const REMOVES = /^(on|handle)?(remove|delete|drop|forget)/i

/** Returns true if an element has both `v-for="(row, index) in rows"` and `:key="index"`. */
function isKeyedByPosition(element) {
  const expressionOf = (name, argument) =>
    element.startTag.attributes.find(
      ({ directive, key }) => directive && key.name.name === name && key.argument?.name === argument,
    )?.value?.expression
  const position = expressionOf('for')?.left[1]
  return position !== undefined && expressionOf('bind', 'key')?.name === position.name
}

/**
 * Reports "remove" buttons in rows that use their position as `key`. A double tap on such a button would
 * remove two rows: after the first tap, the button of the next row is under the user's finger, and Vue uses
 * the same element for it. Files that call `ignoreSecondTapHere` are not checked.
 *
 * @type {import('eslint').Rule.RuleModule}
 */
export const rowKeysRule = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const { sourceCode } = context
    if (sourceCode.text.includes('ignoreSecondTapHere')) return {}
    const visitor = {
      'VAttribute[key.name.name="on"] Identifier'(node) {
        if (!REMOVES.test(node.name)) return
        for (let around = node.parent; around; around = around.parent)
          if (around.type === 'VElement' && isKeyedByPosition(around))
            return context.report({
              node,
              message:
                'A double tap would remove two rows. Use an id as the `key` of the rows, or call `ignoreSecondTapHere` first.',
            })
      },
    }
    return sourceCode.parserServices.defineTemplateBodyVisitor?.(visitor) ?? {}
  },
}
