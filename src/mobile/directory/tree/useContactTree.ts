import { Refusal } from '@/common/http/failure'
import type { ContactTreeNode, DirectoryQuery } from '@/common/org/nonStaffApi'
import { ORGAN } from '@/common/types/people'
import { useLazyTree } from '@/common/use/useLazyTree'
import { dataOf } from '@/smallModules/read/useReading'
import { getOrganAndUserTree } from '../../api/nonStaffApi'
import { sendToConfirmedGateway } from '../shared/unitGateway'

/** The `dataSource` of the directory that contains a unit's staff. */
export const STAFF = '0001'

interface TreeOptions extends DirectoryQuery {
  gateway: string
  /**
   * The organisation whose children are the first level of the tree. For the whole unit, this is the unit's
   * id.
   */
  top: string
  /**
   * The search text that is sent with every request. The page of a directory such as the alumni sends an
   * empty text. If omitted, the requests do not contain this field.
   */
  keyword?: string
}

/** Loads the organisations and people of a directory, one level at a time. */
export function useContactTree({ gateway, top, ...query }: TreeOptions) {
  async function loadLevel(organId: string) {
    const { dataSource, enterpriseId } = query
    const answer = await sendToConfirmedGateway(gateway, enterpriseId, (address) =>
      getOrganAndUserTree(address, { ...query, organId }),
    )
    const nodes = dataOf(answer)
    // The response may contain no list. In the staff directory, this means that the organisation is empty. In
    // other directories, it means that the request has failed.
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
