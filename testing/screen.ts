// Reads and taps the whole document as a user would, including popups and toasts.
import { flushPromises } from '@vue/test-utils'
import { expect, vi } from 'vitest'

/**
 * Returns true for an element that is hidden or fading out. Tests ignore an element that is fading out,
 * because the time until it disappears depends on how busy the machine is.
 */
const isHidden = (element: Element) =>
  (element as HTMLElement).style?.display === 'none' ||
  [...element.classList].some((name) => name.endsWith('-leave-active'))

export const isShown = (element: Element): boolean =>
  !isHidden(element) && (!element.parentElement || isShown(element.parentElement))

function shownText(node: Node): string {
  if (node instanceof Text) return node.data
  return node instanceof Element && isHidden(node) ? '' : [...node.childNodes].map(shownText).join('')
}

const WAIT = { timeout: 5000, interval: 10 }

/**
 * Repeats a check until it no longer throws, and returns its result. On a busy machine, lazily loaded code can
 * take many seconds to compile. So if the check still fails, this function waits for such code, and then
 * repeats the check for the same time again.
 */
export async function eventually<T>(check: () => T | Promise<T>): Promise<T> {
  try {
    return await vi.waitFor(check, WAIT)
  } catch {
    await vi.dynamicImportSettled()
    return vi.waitFor(check, WAIT)
  }
}

/** Returns the visible text of the whole document. */
export const screenText = (): string => shownText(document.body)

/** Waits until this text is visible. */
export const see = (text: string): Promise<void> => eventually(() => expect(screenText()).toContain(text))

/**
 * Taps the innermost element with this text or label. If there are several, the last one is tapped, because
 * it is on top. While the overlay of a closing dialog covers the page, this function waits.
 */
export async function tap(text: string): Promise<void> {
  const target = await eventually(() => {
    if (document.querySelector('.van-overlay[class*="-leave-active"]'))
      throw new Error('The page is covered.')
    const found = [...document.body.querySelectorAll<HTMLElement>('*')].findLast(
      (element) =>
        (element.textContent.trim() === text || element.getAttribute('aria-label') === text) &&
        isShown(element),
    )
    if (!found) throw new Error(`Nothing to tap says "${text}" in: ${screenText()}`)
    return found
  })
  // If the element is inside a submit button, clicks the button itself. In the test's document, a click on
  // the inner element would not submit the form, although it does in a browser.
  const clicked = target.closest<HTMLElement>('button[type=submit]') ?? target
  clicked.click()
  await flushPromises()
}

/** Waits for the dialog with this text and closes it. Another dialog may be open below it. */
export async function acknowledge(text: string): Promise<void> {
  await see(text)
  const dialog = [...document.querySelectorAll('.van-dialog')].find((one) => one.textContent.includes(text))
  dialog?.querySelector('button')?.click()
  await eventually(() => expect(screenText()).not.toContain(text))
}

const shownToast = () => [...document.querySelectorAll('.van-toast')].find(isShown)?.textContent ?? ''

/** Returns the text of the visible toast, or an empty text if there is none. */
export async function currentToastText(): Promise<string> {
  await flushPromises()
  return shownToast()
}

/** Returns the input with this placeholder or label. */
export function inputOf(placeholderOrLabel: string): HTMLInputElement {
  const found = [...document.querySelectorAll('input')].findLast(
    (input) =>
      input.placeholder === placeholderOrLabel || input.getAttribute('aria-label') === placeholderOrLabel,
  )
  if (!found) throw new Error(`No input says "${placeholderOrLabel}" in: ${screenText()}`)
  return found
}

/** Replaces the text of an input. */
export async function typeInto(placeholderOrLabel: string, text: string): Promise<void> {
  const input = await eventually(() => inputOf(placeholderOrLabel))
  input.value = text
  input.dispatchEvent(new Event('input', { bubbles: true }))
  await flushPromises()
}

/**
 * Waits for a toast with this text. The first check happens immediately, because on a slow machine the toast
 * may soon be hidden again.
 */
export const seeToast = (text: string): Promise<void> =>
  eventually(async () => expect(shownToast() === text ? text : await currentToastText()).toBe(text))
