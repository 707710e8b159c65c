import { changeStored, readStored } from '../use/changeStored'
import type { DirectoryQuery } from './nonStaffApi'

/**
 * An organisation that the user has pinned to the top of a directory of people, such as a unit's alumni. Pins
 * are stored on the phone.
 */
export interface PinnedOrgan extends DirectoryQuery {
  id: string
  organName: string
  businessGatewayUrl: string
}

/**
 * The storage key of a user's pinned organisations. One list contains the pins of all units and directories,
 * the oldest first.
 */
const keyOf = (userId: string) => `${userId}_topOrganList`

const isOf =
  ({ enterpriseId, dataSource }: DirectoryQuery) =>
  (pin: PinnedOrgan) =>
    pin.enterpriseId === enterpriseId && pin.dataSource === dataSource

/** Returns the pinned organisations of one directory. Fails if the stored list cannot be read. */
export const readPinnedOrgans = async (userId: string, directory: DirectoryQuery): Promise<PinnedOrgan[]> =>
  (await readStored<PinnedOrgan>(keyOf(userId))).filter(isOf(directory))

/**
 * Pins an organisation and returns all pins of its directory. Does nothing if the organisation is already
 * pinned, so two pages cannot store it twice.
 */
export async function pinOrgan(userId: string, organ: PinnedOrgan): Promise<PinnedOrgan[]> {
  const isSame = (pin: PinnedOrgan) => isOf(organ)(pin) && pin.id === organ.id
  const pins = await changeStored<PinnedOrgan>(keyOf(userId), (stored) =>
    stored.some(isSame) ? stored : [...stored, organ],
  )
  return pins.filter(isOf(organ))
}

/** Removes the pin of an organisation and returns the other pins of the directory. */
export async function unpinOrgan(
  userId: string,
  directory: DirectoryQuery,
  id: string,
): Promise<PinnedOrgan[]> {
  const pins = await changeStored<PinnedOrgan>(keyOf(userId), (stored) =>
    stored.filter((pin) => pin.id !== id || !isOf(directory)(pin)),
  )
  return pins.filter(isOf(directory))
}
