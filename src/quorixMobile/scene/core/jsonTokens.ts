export type TokenKind = 'key' | 'text' | 'number' | 'word' | 'plain'

const TOKEN = /("(?:\\.|[^"\\])*")(\s*:)?|(-?\d[\d.eE+-]*)|(true|false|null)/g

/** One line of written JSON in pieces of one colour each. */
export function jsonTokens(line: string): { kind: TokenKind; text: string }[] {
  const tokens: { kind: TokenKind; text: string }[] = []
  let end = 0
  for (const match of line.matchAll(TOKEN)) {
    const [whole, text, colon, number] = match
    if (match.index > end) tokens.push({ kind: 'plain', text: line.slice(end, match.index) })
    tokens.push({ kind: text ? (colon ? 'key' : 'text') : number ? 'number' : 'word', text: whole })
    end = match.index + whole.length
  }
  if (end < line.length) tokens.push({ kind: 'plain', text: line.slice(end) })
  return tokens
}
