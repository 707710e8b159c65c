import { settings } from '@/common/settings'
import { createUploadApi, type StoragePolicy } from '@/common/storage/uploadApi'
import { businessGateway } from '../http/clients'
import { mainPolicy } from '../http/policy'

/**
 * The rules for uploads. They do not show an error message when an upload fails, because the page shows its
 * own message with the name of the file. An expired token is renewed, as for other requests.
 */
const policy: StoragePolicy = { identity: () => mainPolicy.identity(), renewal: mainPolicy.renewal }

/** Creates the functions that upload and delete files on this gateway. */
export const storageAt = (gateway: string) => createUploadApi(() => gateway, policy)
export const businessStorage = createUploadApi(businessGateway, policy)
export const registryStorage = createUploadApi(() => settings.registryUrl, policy)
