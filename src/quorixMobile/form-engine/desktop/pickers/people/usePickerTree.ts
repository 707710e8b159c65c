import { watch } from 'vue'
import { PERSON } from '@/common/types/people'
import { useLazyTree } from '@/common/use/useLazyTree'
import type { PeopleSource, PickerNode } from './sources'

/**
 * The tree of a picker: the user's units with their organisations and people. The first unit is expanded.
 * With `organType`, only organisations of this type are shown, and all units are expanded.
 */
export function usePickerTree(source: Pick<PeopleSource, 'loadUnits' | 'loadLevel'>, organType = '') {
  const tree = useLazyTree<PickerNode>({
    // A person and an organisation may have the same id.
    keyOf: ({ type, id }) => `${type}:${id}`,
    loadRoots: source.loadUnits,
    async loadChildren(organ) {
      const { data } = await source.loadLevel(organ)
      return (data ?? []).map((node) => ({ ...node, gateway: organ.gateway }))
    },
    // If only one type of organisation is shown, the server returns all of them directly below their unit.
    isBranch: ({ type, isUnit }) => type !== PERSON && (!organType || !!isUnit),
  })

  const stop = watch(tree.state, (state) => {
    if (state !== 'loaded') return
    stop()
    const units = tree.rows.value.map(({ node }) => node)
    for (const unit of organType ? units : units.slice(0, 1)) void tree.open(unit)
  })
  return tree
}
