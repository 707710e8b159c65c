import type { AxeResults, RunOptions } from 'axe-core'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Frame } from 'playwright-core'

declare global {
  interface Window {
    axe: typeof import('axe-core')
  }
}

const checker = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')

const OPTIONS: RunOptions = {
  runOnly: ['wcag2a', 'wcag2aa'],
  // Not checked: the native app's web view decides whether a page can be zoomed, not the page.
  rules: {
    'meta-viewport': { enabled: false },
    // Not checked: on a phone, users scroll with a finger. If they have a keyboard, newer web views can move
    // the focus into every area that scrolls.
    'scrollable-region-focusable': { enabled: false },
  },
  resultTypes: ['violations'],
  // Embedded pages are not checked, because others are responsible for them.
  iframes: false,
  // Does not load the style sheets, because none of the checked rules needs them.
  preload: false,
}

/** Finds everything that makes a page hard to use for people who see badly or use a screen reader. */
export async function findBarriers(page: Frame): Promise<string[]> {
  await page.evaluate(checker)
  const { violations } = await page.evaluate<AxeResults, RunOptions>(
    // Does not check pictures in an editor. They get their alternative text later, when the stored text is
    // displayed.
    (options) => window.axe.run({ exclude: ['[contenteditable=true] img'] }, options),
    OPTIONS,
  )
  return violations.flatMap(({ id, nodes }) =>
    nodes.map(({ html, any, all, none }) => {
      const reasons = [...any, ...all, ...none].map(({ message }) => message)
      return `${id} in ${html.slice(0, 160)}: ${reasons.join('; ')}`
    }),
  )
}
