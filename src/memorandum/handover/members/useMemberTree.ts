import { useLatest } from '@/common/use/useLatest'
import { useLazyTree } from '@/common/use/useLazyTree'
import { memoOrganApi } from '../../api/memoOrganApi'
import { useRefreshHandler } from '../../app/refresh'
import type { OrganTreeItem } from '../../core/handoverTypes'
import { isOrgan, peopleAmong, organsThenPeople } from '../../core/members'

const keyOf = ({ type, id }: OrganTreeItem) => `${type}:${id}`

async function loadChildren({ id }: OrganTreeItem) {
  const { data } = await memoOrganApi.getOrganAndUserByOrganId(id)
  return peopleAmong(data ?? [])
}

/**
 * The tree of a unit's members, with a single level of organisations. Only one organisation can be expanded
 * at a time.
 */
export function useMemberTree(rootItems: () => OrganTreeItem[]) {
  const tree = useLazyTree({
    keyOf,
    roots: () => organsThenPeople(rootItems()),
    loadChildren,
    isBranch: isOrgan,
  })
  const latest = useLatest()
  let failedOrgan: OrganTreeItem | undefined

  /**
   * Loads the members of an organisation, and then expands or collapses it. If the user taps several
   * organisations quickly, only the last tap counts.
   */
  async function toggleOrgan(organ: OrganTreeItem) {
    const isLatest = latest.start()
    failedOrgan = undefined
    await tree.reload(organ)
    if (!isLatest()) return
    const row = tree.rows.value.find(({ id }) => id === keyOf(organ))
    if (row?.state === 'failed') failedOrgan = organ
    else tree.openKeys.value = new Set(row?.isOpen ? [] : [keyOf(organ)])
  }

  useRefreshHandler(() => failedOrgan && toggleOrgan(failedOrgan))
  return { tree, toggleOrgan }
}
