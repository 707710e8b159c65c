import type { CSSProperties } from 'vue'
import * as box from '../../shared/box/boxStyles'

const { textIfSet, sizeOf } = box

export const buttonLook = (look: box.Look = {}): CSSProperties => ({
  display: 'flex',
  ...box.boxStyle(look),
  ...box.paddings(look),
  ...borders(look),
  ...box.styleOf({
    lineHeight: box.lineHeightOf(look.lineHeight),
    letterSpacing: sizeOf(look.letterSpacing),
    justifyContent: textIfSet(look.justifyContent),
    color: textIfSet(look.color),
    fontWeight: textIfSet(look.fontWeight),
    fontSize: sizeOf(look.fontSize),
  }),
})

/** Returns the borders of the button. Unlike in other widgets, a side without a colour has no border. */
function borders(look: box.Look): CSSProperties {
  const sides = Object.entries(box.borders(look, 'border', look.borderStyle || 'solid'))
  return Object.fromEntries(sides.filter(([side]) => look[`${side}Color`]))
}

const escapeMarkup = (text: string) => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`)
const cssName = (name: string) => name.replace(/[A-Z]/g, (capital) => `-${capital.toLowerCase()}`)

/**
 * Returns the HTML of the button, which WeChat renders in a separate document. Special characters are removed
 * or escaped, so that no option can add styles or tags.
 */
export function openAppButtonHtml(text: string, look: CSSProperties): string {
  const declarations = Object.entries(look).map(
    ([name, value]) => `${cssName(name)}: ${String(value).replace(/[<>{};]/g, '')};`,
  )
  return `<style>.btn{${declarations.join('')}}</style><div class="btn">${escapeMarkup(text)}</div>`
}
