import { phoneSized } from '../driver/browser'
import { SMALL_SCREEN, type Visit } from './visit'

/** People take a page for steady up to here. */
const MOST_SHIFT = 0.1

/**
 * What the page moves after it has shown it. All shifts count: browsers take the worst five seconds, and where those
 * begin depends on how busy the machine is.
 */
async function readJumps(visit: Visit, answers: string): Promise<string[]> {
  const shifts = (await visit.inPage((page) => page.evaluate(() => window.takeShifts()))) ?? []
  const sum = shifts.reduce((total, { score }) => total + score, 0)
  if (sum <= MOST_SHIFT) return []
  const moved = shifts.sort((a, b) => b.score - a.score).flatMap((shift) => shift.moved)
  return [`shifts by ${sum.toFixed(2)} with ${answers}: ${moved.slice(0, 5).join('; ')}`]
}

/** On a usual phone. Answers that come at once hide what late ones move, and the other way round. */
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
