let isGuarded = false

/**
 * Prevents Firefox from opening a dropped item in place of the page. The listener is added once and never
 * removed.
 */
export function keepPageOnEveryDrop(): void {
  if (isGuarded || !navigator.userAgent.includes('Firefox')) return
  isGuarded = true
  document.body.addEventListener('drop', (event) => {
    event.preventDefault()
    event.stopPropagation()
  })
}
