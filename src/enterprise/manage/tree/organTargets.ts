import type { OrganChild } from '@/common/types/organs'
import { ORGAN, PERSON } from '@/common/types/people'
import type { LoginInfo } from '@/common/types/user'
import type { TreeRow } from '@/common/use/treeRows'

type Row = Pick<TreeRow<OrganChild>, 'node' | 'ancestors'>

/** What an administrator works on: an organisation of the tree, or the unit itself, which is no row of it. */
export interface OrganTarget {
  id: string
  organName: string
  /** Not for the unit. */
  row?: Row
}

export const unitTarget = ({ enterpriseId = '', enterpriseName = '' }: LoginInfo): OrganTarget => ({
  id: enterpriseId,
  organName: enterpriseName,
})

export const organTarget = (row: Row): OrganTarget => ({
  id: row.node.id,
  organName: row.node.organName ?? '',
  row,
})

/** Whom new members join. */
export const joinQuery = ({ enterpriseId, enterpriseName }: LoginInfo, { id, organName }: OrganTarget) => ({
  enterpriseId,
  enterpriseName,
  organId: id,
  organName,
})

/** What the shell's share sheet makes an invitation of. The unit itself has neither a path nor another gateway. */
export function inviteParams(user: LoginInfo, target: OrganTarget) {
  const { row } = target
  const names = row && [user.enterpriseName, ...[...row.ancestors, row.node].map((organ) => organ.organName)]
  return {
    ...joinQuery(user, target),
    ...(row && {
      businessDomainGateway: row.node.businessDomainGateway || user.businessGatewayUrl,
      organPath: names?.join('/'),
    }),
    shareType: '3' as const,
  }
}

/** What the member editor wants to know. It travels as one JSON text. */
export function memberQuery(user: LoginInfo, { node, ancestors }: Row) {
  const organ = ancestors[ancestors.length - 1]
  return {
    userId: node.userId,
    identityId: node.identityId || node.id,
    enterpriseId: user.enterpriseId,
    enterpriseName: user.enterpriseName,
    organId: organ?.id ?? user.enterpriseId,
    organName: organ?.organName ?? '',
    businessDomainGateway: organ?.businessDomainGateway || user.businessGatewayUrl,
  }
}

/** A new organisation stands behind as many entries as there are members, until the level is read again. */
export function withNewOrgan(children: OrganChild[], id: string, organName: string): OrganChild[] {
  const place = children.filter(({ type }) => type === PERSON).length
  return [...children.slice(0, place), { type: ORGAN, id, organName }, ...children.slice(place)]
}
