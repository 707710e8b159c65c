import { shallowReactive } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import * as api from '../../runtime/api/boardApi'

const SOURCES = [
  ['我参与的看板列表', api.getMyParticipationBoardList],
  ['我最近使用的看板列表', api.getMyLastestOperateBoardList],
  ['我创建的看板列表', api.getMyCreatedBoardList],
  ['组织内公开的看板列表', api.getMyPublicBoardList],
  ['我关注的看板列表', api.getMyConcernedBoardList],
] as const

/**
 * Loads several lists of work boards (看板) for a dialog, for example the user's own boards. Each list is
 * displayed as soon as it has loaded. If a list fails to load, it is left out.
 */
export function useBoardGroups() {
  const latest = useLatest()
  const dialog = shallowReactive({
    groups: [] as { text: string; boards: api.Board[] }[],
    isLoading: false,
    /** The position of the selected list. It stays the same when the user closes and reopens the dialog. */
    index: 0,
    handleBoardClickNav: (index: number): void => void (dialog.index = index),
    load,
  })

  async function load(): Promise<void> {
    const isLatest = latest.start()
    dialog.groups = []
    dialog.isLoading = true
    const requests = SOURCES.map(async ([text, request]) => {
      const answer = await request().catch(logUnlessShown)
      if (answer && isLatest()) dialog.groups = [...dialog.groups, { text, boards: answer.data ?? [] }]
    })
    await Promise.all(requests)
    if (isLatest()) dialog.isLoading = false
  }

  return dialog
}

export type BoardGroups = ReturnType<typeof useBoardGroups>
