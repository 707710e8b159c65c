import { Refusal } from '@/common/http/failure'
import type { ContactTreeNode, DirectoryQuery } from '@/common/org/nonStaffApi'
import { ORGAN } from '@/common/types/people'
import { useLazyTree } from '@/common/use/useLazyTree'
import { dataOrToast } from '@/smallModules/read/useReading'
import { getOrganAndUserTree } from '../../api/nonStaffApi'
import { confirmed } from '../shared/unitGateway'

export const STAFF = '0001'

interface TreeOptions extends DirectoryQuery {
  gateway: string
  /** The organisation at whose children the tree begins. A unit's id stands for the unit. */
  top: string
  /** The alumni directory asks for its levels with an empty one. */
  keyword?: string
}

/** The organisations and people of one directory, fetched level by level. */
export function useContactTree({ gateway, top, ...query }: TreeOptions) {
  async function loadLevel(organId: string) {
    const { dataSource, enterpriseId } = query
    const answer = await getOrganAndUserTree(await confirmed(gateway, enterpriseId), { ...query, organId })
    const nodes = dataOrToast(answer)
    // Only among the staff does an answer without a list mean that nobody is there.
    if (!nodes && dataSource !== STAFF) throw new Refusal(answer)
    return nodes
  }

  return useLazyTree<ContactTreeNode>({
    keyOf: ({ id }) => id,
    isBranch: ({ type }) => type === ORGAN,
    loadRoots: () => loadLevel(top),
    loadChildren: ({ id }) => loadLevel(id),
  })
}

export type ContactTree = ReturnType<typeof useContactTree>
