/** A height from the shell, which may be a number, a numeric text or missing. */
export const toPixels = (height: number | string | undefined) => parseFloat(String(height)) || 0

/** Tells the style sheets how much of the screen the status bar and the home indicator take. */
export function applySafeArea(top: number, bottom: number): void {
  document.documentElement.style.setProperty('--safe-top', `${top}px`)
  document.documentElement.style.setProperty('--safe-bottom', `${bottom}px`)
}
