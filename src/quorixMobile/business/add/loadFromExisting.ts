import { Refusal } from '@/common/http/failure'
import { getEchoColumn } from '@/quorixMobile/foundation/api/businessApi'
import {
  queryWorkAssembleDataSource,
  queryWorkBusinessAssemble,
} from '@/quorixMobile/foundation/api/menuMetaApi'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import type { AddProps, RecordLink } from './addProps'
import { readFilledFieldValuesOrThrow } from './readFieldValues'

const isWhole = (link?: RecordLink) => Boolean(link?.businessId && link.dataSource)

/** Loads the values that the new record takes from its parent. Returns undefined if a customer may not read the parent. */
async function loadInherited(route: string, props: AddProps): Promise<FieldValues | undefined> {
  const { menuId = '', parentBusinessId, parentMenuId, mayBeShared } = props
  if (!parentBusinessId) return {}
  try {
    const response = await getEchoColumn(route, parentBusinessId, menuId, parentMenuId, {
      failsInPlace: true,
    })
    return readFilledFieldValuesOrThrow(response)
  } catch (error) {
    if (mayBeShared && error instanceof Refusal && error.isForbidden) return undefined
    throw error
  }
}

/** Loads what a new record takes from existing items: values of its parent and of a copied item, and a link. */
export async function loadFromExisting(route: string, props: AddProps) {
  const { menuId = '', assembleParams: copiedItem, sourceParams: linkedItem } = props
  const forMenu = (link?: RecordLink) => ({ ...link, relationMenuId: menuId })
  const [copied, linked, inherited] = await Promise.all([
    isWhole(copiedItem) ? queryWorkBusinessAssemble(forMenu(copiedItem)) : undefined,
    isWhole(linkedItem) ? queryWorkAssembleDataSource(forMenu(linkedItem)) : undefined,
    loadInherited(route, props),
  ])
  return {
    values: { ...copied?.data, ...inherited },
    // The user cannot change these fields. A field for which the parent has no value stays editable. Otherwise the user
    // could not save if it is required.
    disabledFields: Object.keys(inherited ?? {}),
    /** The link to the item `sourceParams`, as the save request contains it. */
    relationObjectJson: linked?.data?.relationObjectJson,
    /** False if this is a shared form, and the customer who fills it in may not read the parent. */
    mayReadParent: Boolean(inherited),
  }
}
