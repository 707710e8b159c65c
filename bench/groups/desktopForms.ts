// Compares the desktop form with the same 200 text fields written by hand with Element Plus. Also measures
// whether a keystroke takes longer if the form has more fields.
import type { Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import type { FormName } from '../forms/fields'
import type { ContenderName, FormTimes } from '../forms/main'
import { lendBusyClock } from '../forms/prepareTab'
import { pageUrl } from '../pages'

export const ownPages = ['forms']

export default async function measureDesktopForms(device: Device, rounds: number): Promise<Figure[]> {
  // Returns a function that does not start measuring until it is called. Each call opens a fresh
  // page, so no form is left over from an earlier round.
  const time = (contender: ContenderName, form: FormName) => () =>
    device.inFreshPage(1, async (page) => {
      // Set before the page is opened, so that the first layout already has the width of a
      // desktop.
      await page.setViewportSize({ width: 1280, height: 800 })
      await page.goto(pageUrl('forms'))
      await page.waitForFunction(() => 'timeForm' in window)
      await lendBusyClock(page)
      // The callback runs in the browser and cannot see `contender` and `form` here, so both are
      // passed as an argument.
      return page.evaluate((chosen) => window.timeForm(chosen.contender, chosen.form), { contender, form })
    })

  const times = await takeTurns(rounds, {
    text200: time('desktopEngine', 'text200'),
    byHand: time('desktopByHand', 'text200'),
    text50: time('desktopEngine', 'text50'),
    text500: time('desktopEngine', 'text500'),
  })
  // Takes one step out of each round: for 'mount', rounds with mount times of 40 and 44 give [40,
  // 44].
  const of = (step: keyof FormTimes, rounds: FormTimes[]) => rounds.map((round) => round[step])
  // The runs of `text200` serve two figures, because one run returns both the mount time and the
  // keystroke time.
  return [
    {
      name: 'Mount 200 text fields / by hand',
      ours: of('mount', times.text200),
      against: of('mount', times.byHand),
      goal: 1,
    },
    {
      name: 'Keystroke in 200 / by hand',
      ours: of('keystroke', times.text200),
      against: of('keystroke', times.byHand),
      goal: 1,
    },
    {
      name: 'Keystroke in 500 / in 50',
      ours: of('keystroke', times.text500),
      against: of('keystroke', times.text50),
      goal: 1.25,
    },
  ]
}
