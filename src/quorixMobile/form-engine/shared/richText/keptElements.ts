/** What the editor core has no form for. It is kept as one piece: shown, moved and deleted, but not changed. */
const KEPT = 'hr, video, audio, table'

/** Of tables the core knows bare cells with one line each, and would drop the rest. */
const BEYOND_CORE =
  /<(?!\/|table( style="border: 1px solid[^"]*")?>|tbody>|tr>|td( data-row="[^"]*")?( style="text-align: \w+;")?>|br><\/td>|!--|(strong|b|em|i|u|s|a|code|font|span|sub|sup|img)\b)/

const isKept = (element: Element) =>
  element.tagName !== 'TABLE' ||
  BEYOND_CORE.test(element.outerHTML) ||
  // The core would join the two.
  element.previousElementSibling?.tagName === 'TABLE'

export const keptElementsIn = (root: ParentNode) => Array.from(root.querySelectorAll(KEPT)).filter(isKept)

const isBlock = (markup: string) => /^<(hr|table)\b/.test(markup)

/** Puts in place of each such element what the editor's blot for them is read from. */
export function wrapKeptElements(root: HTMLElement): void {
  for (const element of keptElementsIn(root)) {
    const place = root.ownerDocument.createElement('span')
    place.className = 'wq-kept'
    place.dataset.markup = element.outerHTML
    const line = root.ownerDocument.createElement('p')
    if (isBlock(element.outerHTML)) line.appendChild(place)
    element.replaceWith(line.firstChild ? line : place)
  }
}

/** Stands for a kept element in what the core writes. */
export const KEPT_PLACE = '<wq-kept>'

/** `markups` has one entry for each place, in order. A paragraph cannot hold a line or a table, and ends before it. */
export function withKeptElements(written: string, markups: string[]): string {
  let position = 0
  return written.replace(/(<p(?: [^>]*)?>)(.*?)<\/p>|<wq-kept>/g, (whole, opening?: string, inner = '') => {
    if (!opening) return markups[position++] ?? ''
    if (!inner.includes(KEPT_PLACE)) return whole
    const paragraph = (text: string) => text && `${opening}${text}</p>`
    const [start = '', ...rest] = (inner as string).split(KEPT_PLACE)
    let [before, text] = ['', start]
    for (const part of rest) {
      const markup = markups[position++] ?? ''
      if (isBlock(markup)) [before, text] = [before + paragraph(text) + markup, part]
      else text += markup + part
    }
    return before + paragraph(text)
  })
}
