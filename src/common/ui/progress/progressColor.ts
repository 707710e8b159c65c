/** A colour that holds below this percentage. */
interface ColorStep {
  color: string
  percentage: number
}

/** One colour, or steps. Bare colours in a list share the way to 100 evenly. */
export type ProgressColor = string | (string | ColorStep)[]

export function colorAt(color: ProgressColor | undefined, percentage: number): string | undefined {
  if (!Array.isArray(color)) return color
  const steps = color
    .map((step, index) =>
      typeof step === 'string' ? { color: step, percentage: ((index + 1) * 100) / color.length } : step,
    )
    .sort((a, b) => a.percentage - b.percentage)
  return (steps.find((step) => percentage < step.percentage) ?? steps.pop())?.color
}
