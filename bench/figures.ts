export interface Figure {
  name: string
  /** One value for each round; milliseconds unless the name says otherwise. */
  ours: number[]
  against: number[]
  /** The highest ratio that passes. */
  goal: number
}

export function median(values: number[]) {
  const sorted = values.toSorted((a, b) => a - b)
  const middle = (sorted.length - 1) / 2
  return ((sorted[Math.floor(middle)] ?? NaN) + (sorted[Math.ceil(middle)] ?? NaN)) / 2
}

/** The order turns round each time, so that a busy moment of the machine does not always hit the same one. */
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

export function outcomeOf({ goal, ...values }: Figure) {
  const [ours, against] = [median(values.ours), median(values.against)]
  const ratio = ours && rounded(ours / against, 2)
  return { ours: rounded(ours, 1), against: rounded(against, 1), ratio, goal, met: ratio <= goal }
}

export const printFigures = (figures: Figure[]) =>
  console.table(Object.fromEntries(figures.map((figure) => [figure.name, outcomeOf(figure)])))
