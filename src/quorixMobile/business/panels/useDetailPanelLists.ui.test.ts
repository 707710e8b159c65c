import { prepareMainModule } from '@testing/mainModule'
import { expect, onTestFinished, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { INDEXING_MS } from '@/common/use/useKeepUpToDate'
import type { Outcome } from '@/quorixMobile/foundation/actions/recordTarget'
import { useDetailLoader } from '../detail/useDetailLoader'
import { useDetailPanelLists } from './useDetailPanelLists'

function watchReloads() {
  prepareMainModule()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const scope = effectScope()
  const panels = scope.run(() => useDetailPanelLists(useDetailLoader({ businessId: 'customer-1' })))
  if (!panels) throw new Error('The scope has ended.')
  const reloaded: string[] = []
  for (const [name, list] of Object.entries(panels.lists))
    Object.assign(list, { reloadShownPages: () => reloaded.push(name) })
  return { panels, scope, reloaded: () => reloaded.sort().join(' ') }
}

test.each<[Outcome, string]>([
  ['chatVisited', 'chats'],
  ['flowChanged', 'approvals trace'],
  ['published', 'publications'],
  ['reminded', 'reminders'],
  ['childrenMayHaveChanged', 'related'],
  ['feedbackAdded', 'comments dispatches notices reports summaries'],
  ['tasksMayHaveChanged', 'approvals comments reports tasks trace'],
])(
  'after an action on a record, only the affected lists are reloaded, with a short delay: action "%s", lists %s',
  (outcome, lists) => {
    const { panels, scope, reloaded } = watchReloads()
    panels.reloadAfter(outcome)
    vi.advanceTimersByTime(INDEXING_MS - 1)
    expect(reloaded()).toBe('')
    vi.advanceTimersByTime(1)
    expect(reloaded()).toBe(lists)

    panels.reloadAfter(outcome)
    scope.stop()
    vi.runAllTimers()
    expect(reloaded()).toBe(lists)
  },
)
