const COMMENT = /\/\*[\s\S]*?\*\//g
/**
 * Matches a quoted text or a brace. Quoted texts are matched as a whole, so that braces inside them are
 * ignored.
 */
const BRACE = /"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'|[{}]/g
/**
 * Matches a bracket or a comma. Also matches escaped characters and quoted texts as a whole, so that brackets
 * and commas inside them are ignored.
 */
const SELECTOR_MARK = /\\[\s\S]|"(?:\\[\s\S]|[^"\\])*"|[()[\],]/g

/**
 * Splits an administrator's style sheet into single rules for classes. Adds a missing "." at the start of a
 * rule and a missing "}" at the end. Removes at-rules such as `@media`.
 */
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

/**
 * Adds `prefix` to every selector in a list. Only pass selectors that the browser has parsed. In these, all
 * brackets are balanced, texts are in double quotes, and there are no comments.
 */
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
 * Inserts a rule that only applies to elements below `prefix`. The prefix is added to the selectors that the
 * browser has parsed, and not to the original text. Otherwise a manipulated text could make the rule apply to
 * the whole page.
 * Nested rules are removed, because they can select elements outside `prefix`.
 */
function insertScoped(sheet: CSSStyleSheet, rule: string, prefix: string) {
  sheet.insertRule(rule, 0)
  const parsed = sheet.cssRules[0]
  sheet.deleteRule(0)
  if (!(parsed instanceof CSSStyleRule)) return
  // Takes the declarations from the original text, because the browser loses some values when it parses a
  // rule. For example, `margin: var(--gap); margin-top: 0` would lose its left, right and bottom margins.
  const block = rule.slice(rule.indexOf('{'))
  // Inserts each rule above the earlier ones. If two rules have the same selector, the rule that the
  // administrator wrote first wins. This is the opposite of normal CSS, but stored designs rely on it.
  sheet.insertRule(scopeSelectors(parsed.selectorText, prefix) + block, 0)
  // Removes nested rules. Old web views do not support nesting, so the rule has no `cssRules` there.
  const scoped = sheet.cssRules[0] as CSSStyleRule
  while (scoped.cssRules?.length) scoped.deleteRule(0)
}

const styleElements = new Map<string, HTMLStyleElement>()

export function removeScopedRules(prefix: string): void {
  styleElements.get(prefix)?.remove()
  styleElements.delete(prefix)
}

/**
 * Applies the rules only to elements below `prefix` (a selector followed by a space). Replaces the rules that
 * were inserted for this prefix before.
 */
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
