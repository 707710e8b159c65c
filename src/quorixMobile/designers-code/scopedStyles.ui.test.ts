import { expect, it } from 'vitest'
import { insertScopedRules, removeScopedRules, splitStyleRules } from './scopedStyles'

it.each([
  ['.a{top:0} .b{top:1px}\n', ['.a{top:0}', '.b{top:1px}']],
  ['a{top:0}.b{top:1px', ['.a{top:0}', '.b{top:1px}']],
  ['/* } */ .a::after{content:"} x"}', ['.a::after{content:"} x"}']],
  [' ', []],
])('a style sheet is split into single rules: %j', (text, rules) => {
  expect(splitStyleRules(text)).toEqual(rules)
})

it("an administrator's styles apply only inside the form", () => {
  document.body.innerHTML = '<div class="fm-1"><p class="b"></p></div><p class="b"></p>'
  const widths = () => [...document.querySelectorAll('p')].map((element) => getComputedStyle(element).width)

  insertScopedRules(splitStyleRules('@media print { .b{width:1px} } .a, .b{width:7px}'), '.fm-1 ')
  expect(widths()).toEqual(['7px', ''])

  removeScopedRules('.fm-1 ')
  expect(document.head.querySelector('style')).toBeNull()
})

it.each(['.a[title=")"], body', '.a:not(.b, .c), body'])(
  'a malicious CSS selector cannot style elements outside the form: %s',
  (selector) => {
    insertScopedRules(splitStyleRules(`${selector} {width:7px}`), '.fm-1 ')
    const [rule] = document.head.querySelector('style')?.sheet?.cssRules ?? []
    expect(rule?.cssText).toMatch(/,\s*\.fm-1\s+body/)
    removeScopedRules('.fm-1 ')
  },
)
