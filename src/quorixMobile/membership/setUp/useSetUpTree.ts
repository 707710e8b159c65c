import { shallowRef } from 'vue'
import { isGone, sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { ORGAN_NOT_EMPTY } from '@/common/org/organApi'
import { alertOrganNotEmpty } from '@/common/org/organNotEmpty'
import type { OrganRecord, OrganUserRecord } from '@/common/types/organs'
import { ORGAN } from '@/common/types/people'
import { whileSending } from '@/common/ui/loading/loading'
import { useLazyTree } from '@/common/use/useLazyTree'
import { organUserApiAt } from '../api/organUserApi'
import {
  append,
  keyOf,
  memberNodeOf,
  updateOrMoveMember,
  organNodeOf,
  remove,
  update,
  type SetUpNode,
} from './treeNodes'

/**
 * The tree of a unit, or of one of its organisations. When the user adds, changes or deletes an entry, the
 * rows that are already loaded are updated. They are found by their keys: the key of an organisation is its id, and
 * `keyOf` returns the key of a member.
 */
export function useSetUpTree(gateway: string, root: SetUpNode) {
  const api = organUserApiAt(gateway)
  const roots = shallowRef([root])

  const tree = useLazyTree<SetUpNode>({
    keyOf,
    roots,
    loadChildren: async ({ id }) => (await api.getOrganAndUserByOrganId({ organId: id })).data,
    isBranch: ({ type }) => type === ORGAN,
    opensFirstRoot: true,
  })
  const { change } = tree

  /** Shows the new name of an organisation. `parentId` is undefined for the root. */
  function renameOrgan(parentId: string | undefined, { id = '', organName }: OrganRecord) {
    if (parentId) change(parentId, update(id, { organName }))
    else roots.value = update(id, { organName })(roots.value)
  }

  /**
   * Deletes an organisation. Returns false and shows a message if the organisation is not empty. If the root was deleted
   * (`parentId` is undefined), the caller must close the page.
   */
  async function deleteOrgan(id: string, parentId?: string): Promise<boolean> {
    const request = () =>
      sendOrConfirmDone(
        `delete ${id}`,
        () => api.deleteOrgan(id),
        () => isGone(api.getOrgan(id)),
      )
    const answer = await whileSending(request)
    if (answer?.data === ORGAN_NOT_EMPTY) {
      void alertOrganNotEmpty()
      return false
    }
    if (!parentId) return true
    change(parentId, remove(id))
    // Not every unit's server refuses to delete an organisation that has members. It may also delete the organisation, and
    // move its members directly below the root. They appear there after this reload.
    await tree.reload(root)
    return true
  }

  return {
    tree,
    deleteOrgan,
    renameOrgan,
    addOrgan: (parentId: string, saved: OrganRecord) => change(parentId, append(organNodeOf(saved))),
    addMember: (saved: OrganUserRecord) => change(saved.organId ?? '', append(memberNodeOf(saved))),
    updateOrMoveMember: (member: SetUpNode, saved: OrganUserRecord, formerOrganId: string) =>
      updateOrMoveMember(tree, member, saved, formerOrganId),
    removeMember: (member: SetUpNode) => tree.changeAll(remove(keyOf(member))),
  }
}

export type SetUpTree = ReturnType<typeof useSetUpTree>
