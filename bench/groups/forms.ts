// Compares forms of the form engine with the same forms written by hand with Vant. Also measures whether a
// keystroke takes longer if the form has more fields. All code is loaded before the measurement starts.
import type { Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import type { FormName } from '../forms/fields'
import type { ContenderName, FormTimes } from '../forms/main'
import { actAsOldWebView, lendBusyClock } from '../forms/prepareTab'
import { pageUrl } from '../pages'

/**
 * The goal for two times that should be the same. Times of about a millisecond cannot be measured exactly, so
 * a small difference is accepted.
 */
const SAME = 1.25

export const ownPages = ['forms']

export default async function measureForms(device: Device, rounds: number): Promise<Figure[]> {
  const time = (contender: ContenderName, form: FormName, webView?: 'old') => () =>
    device.inFreshPage(1, async (page) => {
      await page.goto(pageUrl('forms'))
      await page.waitForFunction(() => 'timeForm' in window)
      await lendBusyClock(page)
      if (webView === 'old') await actAsOldWebView(page)
      return page.evaluate((chosen) => window.timeForm(chosen.contender, chosen.form), { contender, form })
    })

  const times = await takeTurns(rounds, {
    text200: time('engine', 'text200'),
    text200ByHand: time('byHand', 'text200'),
    mixed50: time('engine', 'mixed50'),
    mixed50ByHand: time('byHand', 'mixed50'),
    text50: time('engine', 'text50'),
    text500: time('engine', 'text500'),
    text50Old: time('engine', 'text50', 'old'),
    text200Old: time('engine', 'text200', 'old'),
    text500Old: time('engine', 'text500', 'old'),
  })

  const compare = (
    name: string,
    step: keyof FormTimes,
    ours: FormTimes[],
    against: FormTimes[],
    goal: number,
  ) => ({
    name,
    ours: ours.map((round) => round[step]),
    against: against.map((round) => round[step]),
    goal,
  })
  return [
    compare('Mount 200 text fields / by hand', 'mount', times.text200, times.text200ByHand, 0.7),
    compare('Mount 50 mixed fields / by hand', 'mount', times.mixed50, times.mixed50ByHand, 1),
    compare('Keystroke in 200 / by hand', 'keystroke', times.text200, times.text200ByHand, 1),
    compare('Keystroke in 50 mixed / by hand', 'keystroke', times.mixed50, times.mixed50ByHand, 1),
    compare('Keystroke in 500 / in 50', 'keystroke', times.text500, times.text50, SAME),
    compare('Validate 200, settled / by hand', 'validate', times.text200, times.text200ByHand, 1.5),
    compare('Validate 50 mixed, settled / by hand', 'validate', times.mixed50, times.mixed50ByHand, 1.5),
    compare('Old web view: mount 200 / by hand', 'mount', times.text200Old, times.text200ByHand, 0.7),
    compare(
      'Old web view: keystroke in 200 / by hand',
      'keystroke',
      times.text200Old,
      times.text200ByHand,
      1,
    ),
    compare('Old web view: keystroke in 500 / in 50', 'keystroke', times.text500Old, times.text50Old, SAME),
    compare(
      'Old web view: validate 200, settled / by hand',
      'validate',
      times.text200Old,
      times.text200ByHand,
      1.5,
    ),
  ]
}
