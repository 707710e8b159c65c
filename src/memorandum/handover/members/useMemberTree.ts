import { useLatest } from '@/common/use/useLatest'
import { useLazyTree } from '@/common/use/useLazyTree'
import { memoOrganApi } from '../../api/memoOrganApi'
import { useRefreshHandler } from '../../app/refresh'
import type { OrganTreeItem } from '../../core/handoverTypes'
import { isOrgan, organsThenPeople } from '../../core/members'

const keyOf = ({ type, id }: OrganTreeItem) => `${type}:${id}`

async function loadChildren({ id }: OrganTreeItem) {
  const { data } = await memoOrganApi.getOrganAndUserByOrganId(id)
  return organsThenPeople(data ?? [])
}

/**
 * The tree of a unit's organisations and members. Only one organisation of each level can be expanded at a time.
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
    const row = tree.rows.value.find(({ node }) => keyOf(node) === keyOf(organ))
    if (!row) return
    if (row.state === 'failed') failedOrgan = organ
    else tree.openKeys.value = new Set([...row.ancestors, ...(row.isOpen ? [] : [organ])].map(keyOf))
  }

  useRefreshHandler(() => failedOrgan && toggleOrgan(failedOrgan))
  return { tree, toggleOrgan }
}
