const COMMENT = /\/\*[\s\S]*?\*\//g
/** A quoted text (whose braces mean nothing) or a brace. */
const BRACE = /"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'|[{}]/g
/** A comma that is not inside `:not(…)` or `[…]`. */
const SELECTOR_COMMA = /,(?![^([]*[)\]])/

/** Cuts a designer's style sheet into class rules. A forgotten "." or last "}" is added; at-rules are dropped. */
export function splitStyleRules(styleSheet: string | undefined): string[] {
  const text = (styleSheet ?? '').replace(COMMENT, '')
  const pieces: string[] = []
  let start = 0
  let depth = 0
  for (let found = BRACE.exec(text); found; found = BRACE.exec(text)) {
    if (found[0] === '{') depth++
    if (found[0] !== '}') continue
    depth = Math.max(depth - 1, 0)
    if (depth > 0) continue
    pieces.push(text.slice(start, BRACE.lastIndex))
    start = BRACE.lastIndex
  }
  return [...pieces, text.slice(start)]
    .map((piece) => piece.trim())
    .filter((piece) => piece.includes('{') && !piece.startsWith('@'))
    .map((piece) => `${piece.startsWith('.') ? '' : '.'}${piece}${piece.endsWith('}') ? '' : '}'}`)
}

const scopeRule = (rule: string, prefix: string) =>
  rule.replace(/^[^{]*/, (selectors) =>
    selectors
      .split(SELECTOR_COMMA)
      .map((selector) => prefix + selector.trim())
      .join(', '),
  )

const styleElements = new Map<string, HTMLStyleElement>()

export function removeScopedRules(prefix: string): void {
  styleElements.get(prefix)?.remove()
  styleElements.delete(prefix)
}

/** Lets the rules apply below `prefix` (a selector and a blank) only, in place of its earlier ones. */
export function insertScopedRules(rules: string[], prefix: string): void {
  removeScopedRules(prefix)
  if (!rules.length) return
  const element = document.createElement('style')
  document.head.insertBefore(element, document.head.firstChild)
  styleElements.set(prefix, element)
  for (const rule of rules) {
    try {
      // Each goes to the top: stored designs count on the earlier of two equal rules winning.
      element.sheet?.insertRule(scopeRule(rule, prefix), 0)
    } catch {
      console.warn(`The style rule "${rule}" was refused.`)
    }
  }
}
