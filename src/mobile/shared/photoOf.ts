import { settings } from '@/common/settings'
import { storageImageUrl } from '@/common/storage/fileAddresses'

/** Photos and logos lie on the registry. Empty without a file id. */
export const photoOf = (fileId: string | undefined) => storageImageUrl(settings.registryUrl, fileId)
