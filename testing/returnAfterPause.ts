import { vi } from 'vitest'

/** Hides the page, as if the user had locked the phone, and shows it again later. */
export function returnAfterPause({ minutes = 60 } = {}): void {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  hidden.mockRestore()
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + minutes * 60_000)
  document.dispatchEvent(new Event('visibilitychange'))
  clock.mockRestore()
}
