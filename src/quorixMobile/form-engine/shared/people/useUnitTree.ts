import { ORGAN, PERSON } from '@/common/types/people'
import { useLazyTree } from '@/common/use/useLazyTree'
import { useAppStore } from '../../../foundation/store/appStore'
import { getOrganUserTree, type LevelQuery, type PickerTreeNode } from '../../runtime/api/peopleApi'
import type { PickerProps } from './pickerProps'

/** The code of the directory that contains the unit's own staff. */
export const STAFF_DIRECTORY = '0001'

const QUERY_TYPES: Record<'organs' | 'people', LevelQuery['queryType']> = { organs: '1', people: '2' }

/**
 * Loads the tree of a unit for a picker. The first row is the unit itself, which is already expanded. Below
 * it are its organisations. If `content` is "people", the tree also contains the members of the
 * organisations.
 */
export function useUnitTree(props: PickerProps<unknown>, content: keyof typeof QUERY_TYPES) {
  const { enterpriseId = '', enterpriseName = '' } = props.organObj ?? {}
  const store = useAppStore()

  async function loadChildren(parent: PickerTreeNode) {
    const { data } = await getOrganUserTree(props.businessUrl ?? '', {
      dataSource: props.dataSource || STAFF_DIRECTORY,
      enterpriseId: store.userInfo?.enterpriseId,
      organId: parent.id,
      queryType: QUERY_TYPES[content],
    })
    return data
  }

  return useLazyTree<PickerTreeNode>({
    // A person and an organisation may have the same id, so the key also contains the type.
    keyOf: ({ type = ORGAN, id }) => `${type}:${id}`,
    roots: [{ id: enterpriseId, name: enterpriseName, type: ORGAN }],
    isBranch: ({ type }) => type !== PERSON,
    loadChildren,
    opensFirstRoot: true,
  })
}
