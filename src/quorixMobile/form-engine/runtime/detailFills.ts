// Which fields take what of a person's or an organisation's details. A key that the designer left out is skipped.
import type { SelectedOrgan } from '@/common/types/people'
import type { FormValues } from '../core/types'
import type { QueryBaseKeys } from '../core/widgetOptions'
import type { IdentityDetails, OrganDetails } from './api/remoteApi'

type Fill = [model: string | undefined, value: unknown]

/** Whoever has no organisation leaves the field alone, but takes that of an earlier entry out of it. */
const organFill = (model: string | undefined, organ: Partial<SelectedOrgan>, replaces: boolean): Fill =>
  organ.organId ? [model, [organ]] : [replaces ? model : undefined, []]

/** A detail that is missing empties its field, which would otherwise keep that of the entry before. */
const valuesOf = (fills: Fill[]): FormValues =>
  Object.fromEntries(fills.flatMap(([model, value]) => (model ? [[model, value ?? '']] : [])))

export function personFills(
  keys: QueryBaseKeys | undefined,
  details: Partial<IdentityDetails>,
  replaces = false,
) {
  const { organId, organName, organNamePath: organNames } = details
  return valuesOf([
    [keys?.pidKey, details.idCard],
    [keys?.addressKey, details.currentAddress],
    [keys?.phoneKey, details.mobile],
    [keys?.userNamekey, details.userName],
    organFill(keys?.organKey, { organId, organNames, organName }, replaces),
  ])
}

export function organFills(
  keys: QueryBaseKeys | undefined,
  details: Partial<OrganDetails>,
  replaces: boolean,
) {
  const { parentId: organId, parentName: organName, parentPath: organNames } = details
  return valuesOf([
    [keys?.organNameKey, details.organName],
    [keys?.organCodeKey, details.organCode],
    organFill(keys?.parentKey, { organId, organNames, organName }, replaces),
  ])
}
