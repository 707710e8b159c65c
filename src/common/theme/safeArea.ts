/** Converts a height from the shell to a number. The shell sends a number, a numeric text, or nothing. */
export const parseHeight = (height: number | string | undefined): number => parseFloat(String(height)) || 0

/**
 * Sets the CSS variables for the parts of the screen that the status bar and the home indicator cover. The
 * values are in pixels.
 */
export function applySafeArea(top: number, bottom: number): void {
  document.documentElement.style.setProperty('--safe-top', `${top}px`)
  document.documentElement.style.setProperty('--safe-bottom', `${bottom}px`)
}
