export type Token = { kind: 'value'; value: number | string } | { kind: 'name' | 'symbol'; text: string }

const NUMBER = /(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?/iy
const TEXT = /"(?:[^"\\]|\\.)*"|'(?:[^'\\]|\\.)*'/y
const NAME = /[A-Za-z_$\u4e00-\u9fff][\w$\u4e00-\u9fff]*/y
const SYMBOL = /[=!]==?|[<>]=?|&&|\|\||[-+*/%!().[\]]/y
const BLANKS = /\s+/y

const escapes: Record<string, string> = { n: '\n', r: '\r', t: '\t' }

const unquote = (quoted: string) =>
  quoted
    .slice(1, -1)
    .replace(/\\(u[0-9a-fA-F]{4}|.)/g, (_, code: string) =>
      code.length > 1 ? String.fromCharCode(parseInt(code.slice(1), 16)) : (escapes[code] ?? code),
    )

function readNumber(text: string): Token {
  if (/^0\d/.test(text)) throw new SyntaxError(`A number cannot start with 0: ${text}`)
  return { kind: 'value', value: Number(text) }
}

const readers: [RegExp, (text: string) => Token | undefined][] = [
  [BLANKS, () => undefined],
  [NUMBER, readNumber],
  [TEXT, (text) => ({ kind: 'value', value: unquote(text) })],
  [NAME, (text) => ({ kind: 'name', text })],
  [SYMBOL, (text) => ({ kind: 'symbol', text })],
]

/**
 * Splits the text of an expression into tokens. Throws a SyntaxError if a character cannot be part of an
 * expression.
 */
export function tokenize(source: string): Token[] {
  const tokens: Token[] = []
  for (let position = 0; position < source.length;) {
    const reader = readers.find(([pattern]) => {
      pattern.lastIndex = position
      return pattern.test(source)
    })
    if (!reader) throw new SyntaxError(`Unexpected character at ${position}`)
    const [pattern, read] = reader
    const token = read(source.slice(position, pattern.lastIndex))
    if (token) tokens.push(token)
    position = pattern.lastIndex
  }
  return tokens
}
