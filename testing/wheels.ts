// Reads and turns the wheels of the topmost wheel picker, for example for a date.
import { flushPromises } from '@vue/test-utils'
import { tap } from './screen'

const topSheet = () => [...document.querySelectorAll('.wheel-sheet')].pop()

/** Returns the selected entry of each wheel, from left to right. */
export const selectedOnWheels = (): string[] =>
  [...(topSheet()?.querySelectorAll('.van-picker-column__item--selected') ?? [])].map(
    (item) => item.textContent,
  )

/** Selects these entries one after the other, and confirms. */
export async function chooseOnWheels(...options: string[]): Promise<void> {
  for (const option of options) await tap(option)
  await tap('确认')
  await flushPromises()
}
