const STEP = 5

export interface Scroll {
  key: number
  style: Record<string, string>
}

let starts = 0

/**
 * Returns the animation of a text that enters at the right edge of the box and leaves at the left edge, again
 * and again. The delay only applies before the first time.
 */
export function endlessScroll(
  boxWidth: number,
  textWidth: number,
  msPerStep: number,
  delayMs: number,
): Scroll {
  const steps = (boxWidth + textWidth) / STEP
  return {
    key: ++starts,
    style: {
      '--fm-notice-box': `${boxWidth}px`,
      animation: `fm-notice-pass ${Math.round(steps * (msPerStep || 0))}ms linear ${delayMs || 0}ms infinite backwards`,
    },
  }
}
