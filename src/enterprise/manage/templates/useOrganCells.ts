import { computed, shallowReactive, shallowRef } from 'vue'
import type { RegistryOrgan } from '@/common/types/organs'
import { useLazyTree } from '@/common/use/useLazyTree'
import { organApi } from '@/shell/api/unitGatewayApi'
import { dataOrToast, useReading } from '@/shell/read/useReading'
import { tickCell, withAllBelow, type OrganCell } from './organCells'

export const organsBelow = async (organId: string): Promise<RegistryOrgan[]> =>
  dataOrToast(await organApi.getOrganListByParentId(organId)) ?? []

/** Trees whose cells can be ticked: one of them, or in multiple choice whole branches. All start open. */
export function useOrganCells(load: () => Promise<OrganCell[]>, isSingle = false) {
  /** Children that did not come with their cell. */
  const fetched = shallowReactive(new Map<string, OrganCell[]>())
  /** Vue follows it id by id, so that a tick redraws only the rows that it changes. */
  const ticked = shallowReactive(new Set<string>())
  const tops = shallowRef<OrganCell[]>([])
  let group = ''

  const knownChildren = (cell: OrganCell) => (cell.children?.length ? cell.children : fetched.get(cell.id))
  const childrenOf = (cell: OrganCell) => knownChildren(cell) ?? []

  async function loadChildren({ id }: OrganCell) {
    const cells = (await organsBelow(id)).map(({ organId, organName, parentId = id }) => ({
      id: organId,
      label: organName,
      organTemplateId: parentId,
    }))
    fetched.set(id, cells)
    return cells
  }

  const tree = useLazyTree<OrganCell>({
    keyOf: ({ id }) => id,
    roots: tops,
    childrenOf: knownChildren,
    loadChildren,
  })

  function setTicks(ids: Set<string>) {
    for (const id of [...ticked]) if (!ids.has(id)) ticked.delete(id)
    for (const id of ids) ticked.add(id)
  }

  const reading = useReading(async () => {
    const cells = await load()
    const [first] = cells
    tops.value = cells
    const withChildren = withAllBelow(cells, childrenOf).filter((cell) => knownChildren(cell))
    tree.openKeys.value = new Set(withChildren.map(({ id }) => id))
    group = isSingle ? '' : (first?.organTemplateId ?? '')
    setTicks(new Set(first && !isSingle ? withAllBelow([first], childrenOf).map(({ id }) => id) : []))
    return cells
  })

  const current = computed(() => ({ tops: tops.value, childrenOf, ticked }))

  function tick(cell: OrganCell, ancestors: OrganCell[]) {
    setTicks(isSingle ? new Set([cell.id]) : tickCell(current.value, cell, ancestors, group))
    group = cell.organTemplateId ?? ''
  }

  return { reading, tree, ticked, tick, current }
}

export type OrganCells = ReturnType<typeof useOrganCells>
