import { removeRoundingErrors } from '../roundingErrors'
import type { Token } from './tokens'

/**
 * A parsed expression: a function that returns the expression's value for a record. In the expression, the
 * record is called `$item`.
 */
export type Expression = (item: unknown) => unknown

// Operands can have any type, not only `number`. They are not converted here, because administrators'
// expressions rely on JavaScript's own conversions, as in "5" == 5 or text + number.
type Operand = number
type Binary = (left: Operand, right: () => Operand) => unknown

/**
 * Amounts are stored with the small errors of computer arithmetic: 3 × 16.10 as 48.300000000000004. Without these
 * errors, a paid amount of 48.30 equals this total.
 */
const exact = (value: unknown) => (typeof value === 'number' ? removeRoundingErrors(value) : value) as Operand

const comparison =
  (compare: (left: Operand, right: Operand) => boolean): Binary =>
  (left, right) =>
    compare(exact(left), exact(right()))

/**
 * The binary operators by precedence, lowest first. The right operand is a function, so that `||` and `&&`
 * evaluate it only when needed.
 */
const binaryLevels: Record<string, Binary>[] = [
  { '||': (a, b) => a || b() },
  { '&&': (a, b) => a && b() },
  {
    '==': comparison((a, b) => a == b),
    '!=': comparison((a, b) => a != b),
    '===': comparison((a, b) => a === b),
    '!==': comparison((a, b) => a !== b),
  },
  {
    '<': comparison((a, b) => a < b),
    '<=': comparison((a, b) => a <= b),
    '>': comparison((a, b) => a > b),
    '>=': comparison((a, b) => a >= b),
  },
  { '+': (a, b) => a + b(), '-': (a, b) => a - b() },
  { '*': (a, b) => a * b(), '/': (a, b) => a / b(), '%': (a, b) => a % b() },
]

const unaryOperators: Record<string, (value: Operand) => unknown> = {
  '!': (value) => !value,
  '-': (value) => -value,
  '+': (value) => +value,
}

const names = new Map<string, Expression>([
  ['true', () => true],
  ['false', () => false],
  ['null', () => null],
  ['$item', (item) => item],
])

function readMember(owner: unknown, key: unknown): unknown {
  if (owner === undefined || owner === null) throw new TypeError('A member of an absent value was read')
  const name = String(key)
  // Reads the field before the check. If the record is reactive, reading makes Vue watch the field, even
  // while the field is missing. So the expression is evaluated again when the field is added later.
  const value = (owner as Record<string, unknown>)[name]
  return Object.prototype.hasOwnProperty.call(owner, name) ? exact(value) : undefined
}

/**
 * Parses the tokens of one expression. Throws a SyntaxError if they are incomplete or if anything follows the
 * expression.
 */
export function compileExpression(tokens: Token[]): Expression {
  let position = 0

  function take(symbol: string): boolean {
    const token = tokens[position]
    if (token?.kind !== 'symbol' || token.text !== symbol) return false
    position++
    return true
  }

  const takeOneOf = <Operator>(operators: Record<string, Operator>) =>
    Object.entries(operators).find(([symbol]) => take(symbol))?.[1]

  function unexpected(): never {
    throw new SyntaxError(`Unexpected token ${position}`)
  }

  function closedBy(symbol: string): Expression {
    const inner = binary(0)
    return take(symbol) ? inner : unexpected()
  }

  function primary(): Expression {
    if (take('(')) return closedBy(')')
    const token = tokens[position++]
    if (token?.kind === 'value') return () => token.value
    return (token?.kind === 'name' && names.get(token.text)) || unexpected()
  }

  function memberKey(): Expression | undefined {
    if (take('[')) return closedBy(']')
    if (!take('.')) return undefined
    const token = tokens[position++]
    return token?.kind === 'name' ? () => token.text : unexpected()
  }

  function members(owner: Expression): Expression {
    const key = memberKey()
    return key ? members((item) => readMember(owner(item), key(item))) : owner
  }

  function unary(): Expression {
    const operator = takeOneOf(unaryOperators)
    if (!operator) return members(primary())
    const operand = unary()
    return (item) => operator(operand(item) as Operand)
  }

  function binary(level: number, left?: Expression): Expression {
    const operators = binaryLevels[level]
    if (!operators) return unary()
    const first = left ?? binary(level + 1)
    const operator = takeOneOf(operators)
    if (!operator) return first
    const second = binary(level + 1)
    // Continues on the same level with this result as the left side, so that a - b - c is (a - b) - c.
    return binary(level, (item) => operator(first(item) as Operand, () => second(item) as Operand))
  }

  const expression = binary(0)
  return position === tokens.length ? expression : unexpected()
}
