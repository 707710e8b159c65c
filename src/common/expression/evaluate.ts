// Evaluates the conditions and calculations that administrators write on the server. Their text is never run
// as code, and can read nothing but the given record.
import { compileExpression } from './parser'
import { tokenize, type Token } from './tokens'

/**
 * Returns whether a condition such as `$item.status == 2` is true for the record `item`. An empty condition
 * counts as true. A condition that is invalid or fails counts as false.
 */
export function evalItemCondition(expression: string | null | undefined, item: unknown): boolean {
  if (!expression) return true
  try {
    return Boolean(compileExpression(tokenize(expression))(item))
  } catch {
    return false
  }
}

const isArithmetic = (token: Token) =>
  token.kind === 'value' ? typeof token.value === 'number' : /^[-+*/()]$/.test(token.text)

/**
 * Calculates an expression of numbers, `+ - * /`, signs and parentheses. Returns an empty text for any other
 * expression, and for 0/0.
 */
export function calculate(expression: string): number | '' {
  try {
    const tokens = tokenize(expression)
    const result = tokens.every(isArithmetic) ? (compileExpression(tokens)(undefined) as number) : NaN
    return Number.isNaN(result) ? '' : result
  } catch {
    return ''
  }
}
