// Reads and taps the whole document as a user would, popups and toasts included.
import { flushPromises } from '@vue/test-utils'
import { expect, vi } from 'vitest'

/** What fades away counts as gone: how soon it has left depends on how busy the machine is. */
const isHidden = (element: Element) =>
  (element as HTMLElement).style?.display === 'none' ||
  [...element.classList].some((name) => name.endsWith('-leave-active'))

export const isShown = (element: Element | null): boolean =>
  !element || (!isHidden(element) && isShown(element.parentElement))

function shownText(node: Node): string {
  if (node instanceof Text) return node.data
  return node instanceof Element && isHidden(node) ? '' : [...node.childNodes].map(shownText).join('')
}

/** Lazily loaded code is compiled on first use, which takes seconds on a busy machine. */
let patience = 20_000

/** For a test that draws parts of a large kit. */
export const waitUpTo = (time: number) => void (patience = time)

export const eventually = <T>(check: () => T | Promise<T>) =>
  vi.waitFor(check, { timeout: patience, interval: 10 })

export const screenText = () => shownText(document.body)

export const see = (text: string) => eventually(() => expect(screenText()).toContain(text))

/**
 * Taps the innermost element with this text or label; of several, the last, which lies on top. The layer under a dialog
 * covers the page until it has faded away.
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
  // Unlike a browser, the test's document submits no form for a click on something inside the button.
  const clicked = target.closest<HTMLElement>('button[type=submit]') ?? target
  clicked.click()
  await flushPromises()
}

/** Reads the dialog with this text and closes it. It may lie over another one. */
export async function acknowledge(text: string): Promise<void> {
  await see(text)
  const dialog = [...document.querySelectorAll('.van-dialog')].find((one) => one.textContent.includes(text))
  dialog?.querySelector('button')?.click()
  await eventually(() => expect(screenText()).not.toContain(text))
}

const shownToast = () => [...document.querySelectorAll('.van-toast')].find(isShown)?.textContent ?? ''

/** The text of the toast that is showing; empty without one. */
export async function toastText(): Promise<string> {
  await flushPromises()
  return shownToast()
}

/** The input with this placeholder or label. */
export function inputOf(name: string): HTMLInputElement {
  const found = [...document.querySelectorAll('input')].findLast(
    (input) => input.placeholder === name || input.getAttribute('aria-label') === name,
  )
  if (!found) throw new Error(`No input says "${name}" in: ${screenText()}`)
  return found
}

/** Replaces what an input holds. */
export async function typeInto(name: string, text: string): Promise<void> {
  const input = await eventually(() => inputOf(name))
  input.value = text
  input.dispatchEvent(new Event('input', { bubbles: true }))
  await flushPromises()
}

/** It looks at once: on a machine that was held up, the toast's time may be over with the next turn. */
export const seeToast = (text: string) =>
  eventually(async () => expect(shownToast() === text ? text : await toastText()).toBe(text))
