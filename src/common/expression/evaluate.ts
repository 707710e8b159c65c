// Designers' conditions and calculations. No text is ever run as code, and nothing but the record is in reach.
import { parse } from './parser'
import { tokenize, type Token } from './tokens'

/** Whether a condition over `$item` holds. An empty one does; an unreadable or failing one does not. */
export function evalItemCondition(expression: string | null | undefined, item: unknown): boolean {
  if (!expression) return true
  try {
    return Boolean(parse(tokenize(expression))(item))
  } catch {
    return false
  }
}

const isArithmetic = (token: Token) =>
  token.kind === 'value' ? typeof token.value === 'number' : /^[-+*/()]$/.test(token.text)

/** The result of numbers, `+ - * /`, signs and parentheses; the empty text for anything else, and for 0/0. */
export function calculate(expression: string): number | '' {
  try {
    const tokens = tokenize(expression)
    const result = tokens.every(isArithmetic) ? (parse(tokens)(undefined) as number) : NaN
    return Number.isNaN(result) ? '' : result
  } catch {
    return ''
  }
}
