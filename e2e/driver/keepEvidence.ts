import type { Page } from 'playwright-core'

const FOLDER = 'screens/failed'

interface FailedTest {
  name: string
  file: { name: string }
}

/**
 * Saves what the screen shows after a failed journey, and a trace: the state of the page before and after each
 * step. Prints where both files are.
 */
export async function keepEvidence(tab: Page, { name, file }: FailedTest) {
  const test = `${file.name.replace(/^.*\/|\.test\.ts$/g, '')}-${name.replace(/[^\p{L}\d]+/gu, '-').slice(0, 80)}`
  const path = `${FOLDER}/${test}`
  // The browser may have crashed. The journey must then still fail with its own error.
  const save = [tab.screenshot({ path: `${path}.png` }), tab.context().tracing.stop({ path: `${path}.zip` })]
  await Promise.allSettled(save)
  console.error(
    `The journey "${name}" has failed. See ${path}.png, or each step with: npx playwright-core show-trace ${path}.zip`,
  )
}
