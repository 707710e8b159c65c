import type { Visit } from './visit'

/**
 * Marks the first field in which a user would enter a text, and returns its name. The function is sent to the
 * browser as text, so it must not use anything from outside its own body.
 */
function markFirstField(typed: string): string | undefined {
  const SEARCH = /搜索|查询|查找|筛选/
  const isWritten = (field: HTMLInputElement) =>
    field.matches('textarea, [contenteditable=true], [type=text], [type=tel], [type=email], [type=number]') ||
    (field.localName === 'input' && !field.hasAttribute('type'))
  const field = [
    ...document.querySelectorAll<HTMLInputElement>('input, textarea, [contenteditable=true]'),
  ].find(
    (candidate) =>
      isWritten(candidate) &&
      !candidate.matches('[role=search] *, [autocomplete=one-time-code], :disabled, :read-only') &&
      !SEARCH.test(candidate.placeholder) &&
      candidate.checkVisibility({ visibilityProperty: true }),
  )
  if (!field || field.value === typed) return undefined
  field.dataset.sweep = 'typed'
  return field.placeholder || field.ariaLabel || field.localName
}

const MARKED = '[data-sweep=typed]'
const TYPED = '8'
/** How often the back button is pressed. The first press may only hide the keyboard or close a panel. */
const MOST_PRESSES = 3

const isAsked = (visit: Visit) =>
  visit.inPage((page) => page.locator('.van-dialog').filter({ visible: true }).count())

/**
 * Tests that users do not lose what they have typed. Types into the first field of the page and goes back.
 * Returns a message if the page does not ask for a confirmation, and the text is gone when the page is opened
 * again. Searches, filters, passwords and codes are not checked, because they are quickly typed again.
 */
export async function typeAndLeave(visit: Visit): Promise<string[]> {
  const name = await visit.inPage((page) => page.evaluate(markFirstField, TYPED))
  if (!name) return []
  await visit.inPage((page) => page.locator(MARKED).fill(TYPED, { force: true }))
  await visit.settle({ mayBeUnfinished: true })

  for (let press = 0; press < MOST_PRESSES && (await visit.phone.depth()); press++) {
    await visit.phone.pressBack()
    await visit.settle({ mayBeUnfinished: true })
    if (await isAsked(visit)) return []
  }
  if (await visit.phone.depth()) return []
  await visit.open('up')
  const isKept = await visit.inPage((page) =>
    page.evaluate(
      (text) =>
        [...document.querySelectorAll('input, textarea')].some(
          (field) => Reflect.get(field, 'value') === text,
        ),
      TYPED,
    ),
  )
  return isKept ? [] : [`drops what was typed into "${name}" without a question`]
}
