// Works the wheel sheet that lies on top.
import { flushPromises } from '@vue/test-utils'
import { tap } from './screen'

const topSheet = () => [...document.querySelectorAll('.wheel-sheet')].pop()

/** What the wheels rest on, from left to right. */
export const wheelTexts = () =>
  [...(topSheet()?.querySelectorAll('.van-picker-column__item--selected') ?? [])].map(
    (item) => item.textContent,
  )

/** Turns the wheels to these options, one after the other, and confirms. */
export async function chooseOnWheels(...options: string[]): Promise<void> {
  for (const option of options) await tap(option)
  await tap('确认')
  await flushPromises()
}
