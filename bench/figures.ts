/** A result of the benchmark: measured values of the product, and the values that they are compared with. */
export interface Figure {
  name: string
  /** One value for each round, in milliseconds unless `name` says something else. */
  ours: number[]
  against: number[]
  /** The largest ratio of `ours` to `against` that is still good enough. */
  goal: number
}

export function median(values: number[]) {
  const sorted = values.toSorted((a, b) => a - b)
  const middle = (sorted.length - 1) / 2
  return ((sorted[Math.floor(middle)] ?? NaN) + (sorted[Math.ceil(middle)] ?? NaN)) / 2
}

/**
 * Runs every measurement in `contenders` once in each round. The order is reversed after each round.
 * Otherwise, a busy moment of the machine could always affect the same measurement.
 */
export async function takeTurns<Name extends string, Result>(
  rounds: number,
  contenders: Record<Name, () => Promise<Result>>,
) {
  const names = Object.keys(contenders) as Name[]
  const results = Object.fromEntries(names.map((name) => [name, [] as Result[]])) as Record<Name, Result[]>
  for (let round = 0; round < rounds; round++)
    for (const name of names.reverse()) results[name].push(await contenders[name]())
  return results
}

const rounded = (value: number, digits: number) => Number(value.toFixed(digits))

/** Compares the medians of both series of values, and says whether their ratio meets the goal. */
export function outcomeOf({ goal, ...values }: Figure) {
  const [ours, against] = [median(values.ours), median(values.against)]
  const ratio = ours && rounded(ours / against, 2)
  return { ours: rounded(ours, 1), against: rounded(against, 1), ratio, goal, met: ratio <= goal }
}

export const printFigures = (figures: Figure[]) =>
  console.table(Object.fromEntries(figures.map((figure) => [figure.name, outcomeOf(figure)])))
