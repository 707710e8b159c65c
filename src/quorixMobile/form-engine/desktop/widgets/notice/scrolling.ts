const STEP = 5

export interface Scroll {
  key: number
  style: Record<string, string>
}

let starts = 0

/** The text comes in at the right edge and leaves at the left, again and again; it waits only before the first time. */
export function scrollOf(boxWidth: number, textWidth: number, speed: number, delay: number): Scroll {
  const steps = (boxWidth + textWidth) / STEP
  return {
    key: ++starts,
    style: {
      '--fm-notice-box': `${boxWidth}px`,
      animation: `fm-notice-pass ${Math.round(steps * (speed || 0))}ms linear ${delay || 0}ms infinite backwards`,
    },
  }
}
