/** A colour for all values below this percentage. */
interface ColorStep {
  color: string
  percentage: number
}

/**
 * One colour, or a list of colours for different percentages. Colours without a percentage are spread evenly
 * up to 100.
 */
export type ProgressColor = string | (string | ColorStep)[]

/** Returns the colour for a percentage. Above the last step, the colour of the last step is used. */
export function colorAt(color: ProgressColor | undefined, percentage: number): string | undefined {
  if (!Array.isArray(color)) return color
  const steps = color
    .map((step, index) =>
      typeof step === 'string' ? { color: step, percentage: ((index + 1) * 100) / color.length } : step,
    )
    .sort((a, b) => a.percentage - b.percentage)
  return (steps.find((step) => percentage < step.percentage) ?? steps.pop())?.color
}
