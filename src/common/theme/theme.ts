const themeColors = new Map([
  ['blue', { base: '#007AFF', sidebar: '#48525C' }],
  ['red', { base: '#D61D22', sidebar: '#362A2B' }],
])

function mapChannels(color: string, change: (channel: number) => number): string {
  const twoDigits = (channel: number) => Math.round(channel).toString(16).padStart(2, '0')
  return color.replace(/[0-9a-f]{2}/gi, (digits) => twoDigits(change(parseInt(digits, 16))))
}

// Counts in tenths to avoid rounding errors: 0.7 * 225 gives slightly less than 157.5, and would be rounded
// down.
const darkenColor = (color: string, tenths: number) => mapChannels(color, (c) => (c * (10 - tenths)) / 10)
const lightenColor = (color: string, tenths: number) =>
  mapChannels(color, (c) => c + ((255 - c) * tenths) / 10)

/**
 * Returns the CSS variables of a theme. An unknown theme has none, so the page keeps the blue colours of
 * `base.css`.
 */
export function themeVariables(theme?: string): Record<string, string> {
  const colors = themeColors.get(theme || 'blue')
  if (!colors) return {}
  const variables: Record<string, string> = {
    '--wq-common-color': colors.base,
    '--sidebar-box-background': colors.sidebar,
  }
  for (let step = 1; step <= 2; step++)
    variables[`--wq-common-color--${step}`] = darkenColor(colors.base, step)
  for (let step = 1; step <= 9; step++)
    variables[`--wq-common-color-${step}`] = lightenColor(colors.base, step)
  return variables
}

/** Sets the CSS variables of a theme for the whole page. An unknown theme changes nothing. */
export function applyTheme(theme?: string): void {
  for (const [name, color] of Object.entries(themeVariables(theme))) {
    document.documentElement.style.setProperty(name, color)
  }
}
