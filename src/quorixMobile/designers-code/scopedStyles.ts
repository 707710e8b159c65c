const COMMENT = /\/\*[\s\S]*?\*\//g
/** A quoted text (whose braces mean nothing) or a brace. */
const BRACE = /"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'|[{}]/g
/** An escaped character or a quoted text (which mean nothing), a bracket or a comma. */
const SELECTOR_MARK = /\\[\s\S]|"(?:\\[\s\S]|[^"\\])*"|[()[\],]/g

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

/** Takes a selector list as the browser writes it: brackets balanced, texts in double quotes, no comments. */
function scopeSelectors(selectorText: string, prefix: string): string {
  let depth = 0
  const scoped = selectorText.replace(SELECTOR_MARK, (mark) => {
    if (mark === '(' || mark === '[') depth++
    if (mark === ')' || mark === ']') depth--
    return mark === ',' && depth === 0 ? `,${prefix}` : mark
  })
  return prefix + scoped
}

/**
 * The browser reads the rule first, and only what it understood is scoped: a crafted text could mean one thing
 * to us and another to it. Nested rules are left behind, since they can select what lies outside.
 */
function insertScoped(sheet: CSSStyleSheet, rule: string, prefix: string) {
  sheet.insertRule(rule, 0)
  const parsed = sheet.cssRules[0]
  sheet.deleteRule(0)
  if (!(parsed instanceof CSSStyleRule)) return
  // The block stays as written: the browser cannot write back a shorthand with `var()` that is partly overridden.
  const block = rule.slice(rule.indexOf('{'))
  // Each goes to the top: stored designs count on the earlier of two equal rules winning.
  sheet.insertRule(scopeSelectors(parsed.selectorText, prefix) + block, 0)
  // Old web views know no nesting, and have no such list.
  const scoped = sheet.cssRules[0] as CSSStyleRule
  while (scoped.cssRules?.length) scoped.deleteRule(0)
}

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
      if (element.sheet) insertScoped(element.sheet, rule, prefix)
    } catch {
      console.warn(`The style rule "${rule}" was refused.`)
    }
  }
}
