let isGuarded = false

/** Firefox would open what is dropped on a page in its place. Once set, the guard stays. */
export function keepPageOnDrop() {
  if (isGuarded || !navigator.userAgent.includes('Firefox')) return
  isGuarded = true
  document.body.addEventListener('drop', (event) => {
    event.preventDefault()
    event.stopPropagation()
  })
}
