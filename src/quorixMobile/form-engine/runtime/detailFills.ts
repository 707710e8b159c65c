// Which fields take what of a person's or an organisation's details. A key that the designer left out is skipped.
import type { FormValues } from '../core/types'
import type { QueryBaseKeys } from '../core/widgetOptions'
import type { IdentityDetails, OrganDetails } from './api/remoteApi'

type Fill = [model: string | undefined, value: unknown]

/** A detail that is missing empties its field, which would otherwise keep that of the entry before. */
const valuesOf = (fills: Fill[]): FormValues =>
  Object.fromEntries(fills.flatMap(([model, value]) => (model ? [[model, value ?? '']] : [])))

export function personFills(keys: QueryBaseKeys | undefined, details: Partial<IdentityDetails>) {
  const { organId, organName, organNamePath: organNames } = details
  return valuesOf([
    [keys?.pidKey, details.idCard],
    [keys?.addressKey, details.currentAddress],
    [keys?.phoneKey, details.mobile],
    [keys?.userNamekey, details.userName],
    [organId && keys?.organKey, [{ organId, organNames, organName }]],
  ])
}

export function organFills(keys: QueryBaseKeys | undefined, details: Partial<OrganDetails>) {
  const { parentId: organId, parentName: organName, parentPath: organNames } = details
  return valuesOf([
    [keys?.organNameKey, details.organName],
    [keys?.organCodeKey, details.organCode],
    [organId && keys?.parentKey, [{ organId, organNames, organName }]],
  ])
}
