import type { PickedContact } from '@/common/types/native'
import type { Organ, Person } from '../../world/types'
import type { Directory } from '../shell/controls'

export interface ContactNode {
  /** What the picker returns if the user selects this node. */
  contact: PickedContact
  postName?: string
  /** Undefined for a person. */
  children?: ContactNode[]
}

const personNode = ({ identityId, realName, userId, mobile, userPhoto, postName }: Person): ContactNode => ({
  contact: { id: identityId, name: realName, userId, mobile, photo: userPhoto },
  postName,
})

/**
 * Returns the tree of a unit. Each organisation contains its people first, and then the organisations below
 * it.
 */
export function contactTree({ organs, people }: Directory): ContactNode[] {
  const organNode = ({ organId, organName }: Organ): ContactNode => ({
    contact: { id: organId, name: organName },
    children: [
      ...people.filter(({ organIds }) => organIds.includes(organId)).map(personNode),
      ...organsUnder(organId),
    ],
  })
  const organsUnder = (id: string) => organs.filter(({ parentId }) => parentId === id).map(organNode)
  return organsUnder('')
}

/**
 * Returns the path from the top of the tree to the first node with this id. The path is empty if there is no
 * such node.
 */
export function pathToContact(nodes: ContactNode[], id: string, key: 'id' | 'userId' = 'id'): ContactNode[] {
  for (const node of nodes) {
    if (node.contact[key] === id) return [node]
    const below = pathToContact(node.children ?? [], id, key)
    if (below.length) return [node, ...below]
  }
  return []
}
