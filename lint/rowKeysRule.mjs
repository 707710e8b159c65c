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
 * Reports the "remove" buttons of rows that have their position as `key`. When such a row is removed, Vue
 * uses its elements for the next row. The next row's button is then under the user's finger, so a double tap
 * would remove two rows. Files that call `ignoreSecondTapHere` are not checked.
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
