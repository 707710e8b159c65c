import type { OrganChild, OrganRecord, OrganUserRecord } from '@/common/types/organs'
import { ORGAN, PERSON } from '@/common/types/people'

/** What the tree shows: an organisation, or a member by their identity. */
export type SetUpNode = Pick<OrganChild, 'type' | 'id' | 'organName' | 'userName' | 'identityId' | 'photo'>

/** A member stands by the identity, for the same user may be in several places. */
export const keyOf = ({ type, id, identityId }: SetUpNode) => (type === ORGAN ? id : (identityId ?? id))

export const organNode = (id: string, organName?: string): SetUpNode => ({ type: ORGAN, id, organName })

export const organNodeOf = ({ id = '', organName }: OrganRecord) => organNode(id, organName)

export const memberNodeOf = ({ id = '', userName }: OrganUserRecord): SetUpNode => ({
  type: PERSON,
  id,
  identityId: id,
  userName,
})

type Edit = (nodes: SetUpNode[]) => SetUpNode[]

export const append =
  (node: SetUpNode): Edit =>
  (nodes) => [...nodes, node]

export const remove =
  (key: string): Edit =>
  (nodes) =>
    nodes.filter((node) => keyOf(node) !== key)

/** The node keeps what a form does not know, as its photo. */
export const update =
  (key: string, changes: Partial<SetUpNode>): Edit =>
  (nodes) =>
    nodes.map((node) => (keyOf(node) === key ? { ...node, ...changes } : node))

type Change = (parentKey: string, edit: Edit) => void

/** After an edit a member may stand in another organisation. */
export function moveMember(change: Change, fromOrganId: string, key: string, saved: OrganUserRecord): void {
  const { userName, organId = '' } = saved
  if (organId === fromOrganId) return change(fromOrganId, update(key, { userName }))
  change(fromOrganId, remove(key))
  change(organId, append(memberNodeOf(saved)))
}
