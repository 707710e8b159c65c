import { watch } from 'vue'
import { PERSON } from '@/common/types/people'
import { useLazyTree } from '@/common/use/useLazyTree'
import type { PeopleSource, PickerNode } from './sources'

/** The units that the user belongs to, over their organisations and people. The first unit is open. */
export function usePickerTree(source: Pick<PeopleSource, 'loadUnits' | 'loadLevel'>, organType = '') {
  const tree = useLazyTree<PickerNode>({
    // A person and an organisation may have the same id.
    keyOf: ({ type, id }) => `${type}:${id}`,
    loadRoots: source.loadUnits,
    async loadChildren(organ) {
      const { data } = await source.loadLevel(organ)
      return (data ?? []).map((node) => ({ ...node, gateway: organ.gateway }))
    },
    // All organisations of one type come directly below their unit.
    isBranch: ({ type, isUnit }) => type !== PERSON && (!organType || !!isUnit),
    opensFirstRoot: !organType,
  })

  if (organType) {
    const stop = watch(tree.state, (state) => {
      if (state !== 'loaded') return
      stop()
      for (const { node } of tree.rows.value) void tree.open(node)
    })
  }
  return tree
}
