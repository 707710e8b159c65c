import { settings } from '../settings'
import { storageImageUrl } from './fileAddresses'

/** What people have uploaded as their photo or their unit's logo lies on the registry. Empty without a file id. */
export const photoOf = (fileId?: string | null) => storageImageUrl(settings.registryUrl, fileId)
