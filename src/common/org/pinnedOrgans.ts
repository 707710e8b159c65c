import { changeStored, readStored } from '../use/changeStored'
import type { DirectoryQuery } from './nonStaffApi'

/** An organisation that a user keeps at the top of a directory, on this phone. */
export interface PinnedOrgan extends DirectoryQuery {
  id: string
  organName: string
  businessGatewayUrl: string
}

/** One list a user, with the pins of all units and directories, the oldest first. */
const keyOf = (userId: string) => `${userId}_topOrganList`

const isOf =
  ({ enterpriseId, dataSource }: DirectoryQuery) =>
  (pin: PinnedOrgan) =>
    pin.enterpriseId === enterpriseId && pin.dataSource === dataSource

/** Those of one directory. Fails if the list cannot be read. */
export const readPinnedOrgans = async (userId: string, directory: DirectoryQuery) =>
  (await readStored<PinnedOrgan>(keyOf(userId))).filter(isOf(directory))

/** Pinning what is pinned changes nothing, so two pages cannot store one organisation twice. */
export async function pinOrgan(userId: string, organ: PinnedOrgan) {
  const isSame = (pin: PinnedOrgan) => isOf(organ)(pin) && pin.id === organ.id
  const pins = await changeStored<PinnedOrgan>(keyOf(userId), (stored) =>
    stored.some(isSame) ? stored : [...stored, organ],
  )
  return pins.filter(isOf(organ))
}

export async function unpinOrgan(userId: string, directory: DirectoryQuery, id: string) {
  const pins = await changeStored<PinnedOrgan>(keyOf(userId), (stored) =>
    stored.filter((pin) => pin.id !== id || !isOf(directory)(pin)),
  )
  return pins.filter(isOf(directory))
}
