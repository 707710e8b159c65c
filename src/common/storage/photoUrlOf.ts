import { settings } from '../settings'
import { storageImageUrl } from './fileAddresses'

/**
 * Returns the address of a person's photo or a unit's logo. Users upload these pictures to the registry.
 * Without a file id, the address is empty.
 */
export const photoUrlOf = (fileId?: string | null): string => storageImageUrl(settings.registryUrl, fileId)
