import { phoneSized } from '../driver/browser'
import { SMALL_SCREEN, type Visit } from './visit'

/** The largest sum of layout shifts at which users still find a page stable. */
const MOST_SHIFT = 0.1

/**
 * Returns a message if the page's content has moved too far after it was displayed. Adds up all layout shifts
 * of the page. The browser's usual score is not used: it only counts the worst five seconds, so it would
 * change when the machine is busy.
 */
async function readJumps(visit: Visit, answers: string): Promise<string[]> {
  const shifts = (await visit.inPage((page) => page.evaluate(() => window.takeShifts()))) ?? []
  const sum = shifts.reduce((total, { score }) => total + score, 0)
  if (sum <= MOST_SHIFT) return []
  const moved = shifts.sort((a, b) => b.score - a.score).flatMap((shift) => shift.moved)
  return [`shifts by ${sum.toFixed(2)} with ${answers}: ${moved.slice(0, 5).join('; ')}`]
}

/**
 * Opens the page on a phone of normal size, with slow and with immediate responses. Both are necessary: some
 * layout shifts only happen with slow responses, others only with immediate ones.
 */
export async function findJumps(visit: Visit): Promise<string[]> {
  const { screen } = visit.phone
  await screen.setViewportSize(phoneSized.viewport)
  await visit.open('slow')
  await visit.answerStepwise()
  const late = await readJumps(visit, 'late answers')
  await visit.open('up')
  const prompt = await readJumps(visit, 'prompt answers')
  await screen.setViewportSize(SMALL_SCREEN)
  return [...late, ...prompt]
}
