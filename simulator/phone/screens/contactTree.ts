import type { PickedContact } from '@/common/types/native'
import type { Organ, Person } from '../../world/types'
import type { Directory } from '../shell/controls'

export interface ContactNode {
  /** What the picker answers for it. */
  contact: PickedContact
  postName?: string
  /** Only an organisation has them. */
  children?: ContactNode[]
}

const personNode = ({ identityId, realName, userId, mobile, userPhoto, postName }: Person): ContactNode => ({
  contact: { id: identityId, name: realName, userId, mobile, photo: userPhoto },
  postName,
})

/** A unit as one tree: under each organisation its own people, then the organisations below it. */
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

/** The nodes from the top down to the first one with this id; none when it is not in the tree. */
export function pathToContact(nodes: ContactNode[], id: string, key: 'id' | 'userId' = 'id'): ContactNode[] {
  for (const node of nodes) {
    if (node.contact[key] === id) return [node]
    const below = pathToContact(node.children ?? [], id, key)
    if (below.length) return [node, ...below]
  }
  return []
}
