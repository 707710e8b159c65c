import { readJsonRecord, withoutUnset } from '@/common/json'
import type { OrganUserRecord } from '@/common/types/organs'

/** Whom a member form is about, and in which unit: it arrives as one JSON text. */
export interface TargetQuery extends OrganUserRecord {
  /** The unit's own gateway. */
  businessDomainGateway?: string
}

export const readTargetQuery = (text: string | undefined) => withoutUnset(readJsonRecord<TargetQuery>(text))

/** What the choice of an organisation needs to know. */
export const unitOf = (
  { enterpriseId = '', enterpriseName = '', businessDomainGateway }: TargetQuery,
  ownGateway = '',
) => ({
  enterpriseId,
  enterpriseName,
  gateway: businessDomainGateway || ownGateway,
})
