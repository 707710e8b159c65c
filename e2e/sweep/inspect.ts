import type { Difference, LauncherEntry } from '@simulator/phone/home/launcher'
import { findBarriers } from './findBarriers'
import { findJumps } from './findJumps'
import { canLeave, hasDeadArrow } from './leave'
import { findOverflow, readScreen } from './readScreen'
import type { GatewayState } from './switchedBackend'
import { typeAndLeave } from './typeAndLeave'
import type { Visit } from './visit'

type Check = Difference | 'uncaught' | 'trapped' | 'falseCause' | 'jumps'
type Findings = Partial<Record<Check, string[]>>

const RAW_VALUE = /undefined|\bNaN|NaN\b|\[object Object\]/
const TELLS_OF_FAILURE = /失败|网络|出错|错误|异常|重试|重新加载/
const BLAMES_NETWORK = /网络|联网/

const when = (isFound: boolean, finding: string) => (isFound ? [finding] : [])

/** Opens the page and runs those checks that must pass whether or not the gateways work. */
async function openAndCheck(visit: Visit, state: GatewayState) {
  await visit.takeToasts()
  const underWay = await visit.open(state)
  const screen = await visit.inPage((page) => page.evaluate(readScreen))
  const address = await visit.inPage((page) => page.evaluate(() => location.href))
  const lines = [...(screen?.lines ?? []), ...(await visit.takeToasts())]
  const findings: Findings = {
    restless: underWay.map((what) => `still waits for ${what}`),
    blank: [
      ...when(Boolean(screen?.isBlank), 'shows nothing'),
      ...when(Boolean(address?.endsWith('#/404')), 'shows the not-found page'),
    ],
    overflow: await visit.inPage((page) => page.evaluate(findOverflow)),
    rawValue: lines.filter((line) => RAW_VALUE.test(line)).map((line) => `shows "${line}"`),
    unanswered: visit.takeUnanswered().map((request) => `nobody answers ${request}`),
  }
  return { findings, lines }
}

async function checkLeaving(visit: Visit, { differs }: LauncherEntry): Promise<Findings> {
  if (!differs?.noBackButton && (await canLeave(visit, 'page'))) return {}
  return {
    noBackButton: ['no button of the page leaves it'],
    trapped: when(!(await canLeave(visit, 'phone')), "the phone's back button does not leave it"),
  }
}

/**
 * Chooses how the server fails when this page is tested: no connection (`down`), or an error for every
 * request (`refusing`). To save time, each page is only tested with one of them. The length of its name
 * decides which one.
 */
const failingStateFor = ({ name }: LauncherEntry) => (name.length % 2 ? 'down' : 'refusing')

/**
 * Checks whether people who see badly can use the page. If a text has too little contrast, it may be a toast
 * that is just fading out. So the page is checked again when nothing moves any more.
 */
async function findBarriersAtRest(visit: Visit) {
  const found = await visit.inPage(findBarriers)
  if (!found?.some((barrier) => barrier.startsWith('color-contrast'))) return found
  await visit.settle()
  return visit.inPage(findBarriers)
}

/**
 * Runs all checks on the page that an entry of the home screen opens. Returns one line for each fault:
 * "<check>, gateways <up, down or refusing>: <what was found>".
 */
export async function inspect(visit: Visit, entry: LauncherEntry): Promise<string[]> {
  // The page is opened with failing gateways first. After a visit with working gateways, it could show data
  // that it has stored.
  const failingState = failingStateFor(entry)
  const down = await openAndCheck(visit, failingState)
  const hasAsked = visit.hasAskedGateway()
  Object.assign(down.findings, await checkLeaving(visit, entry), { uncaught: visit.takeErrors() })

  const jumps = entry.isMainRoad ? await findJumps(visit) : []

  const up = await openAndCheck(visit, 'up')
  up.findings.jumps = jumps
  if (!entry.differs?.barrier) up.findings.barrier = await findBarriersAtRest(visit)
  if (!entry.differs?.lostInput) up.findings.lostInput = await typeAndLeave(visit)
  up.findings.noBackButton = when(await hasDeadArrow(visit), 'its arrow does nothing')
  up.findings.uncaught = visit.takeErrors()

  // Ignores texts that also appear while the gateways work, because these are not messages about the failure.
  const newLines = down.lines.filter((line) => !up.lines.includes(line))
  const saysSo = newLines.some((line) => TELLS_OF_FAILURE.test(line))
  down.findings.silent = when(hasAsked && !saysSo, `tells of no failure in "${down.lines.join(' ')}"`)

  if (failingState === 'refusing')
    down.findings.falseCause = newLines
      .filter((line) => BLAMES_NETWORK.test(line))
      .map((line) => `was refused, and says "${line}"`)

  return Object.entries({ up, [failingState]: down }).flatMap(([state, { findings }]) =>
    Object.entries(findings)
      .filter(([check]) => !entry.differs?.[check as Difference])
      .flatMap(([check, found]) => [...new Set(found)].map((what) => `${check}, gateways ${state}: ${what}`)),
  )
}
