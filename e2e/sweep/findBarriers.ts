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
  // The app's web views decide whether a page can be enlarged.
  rules: {
    'meta-viewport': { enabled: false },
    // Fingers scroll; where there is a keyboard, newer web views let it into every area that scrolls.
    'scrollable-region-focusable': { enabled: false },
  },
  resultTypes: ['violations'],
  // An embedded page is its owner's.
  iframes: false,
  // No rule that is asked here reads the style sheets.
  preload: false,
}

/** What keeps people from using the page who see little, or who have it read out. */
export async function findBarriers(page: Frame): Promise<string[]> {
  await page.evaluate(checker)
  const { violations } = await page.evaluate<AxeResults, RunOptions>(
    // A picture in an editor belongs to the text that will be stored. Where that is shown, it has a name.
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
