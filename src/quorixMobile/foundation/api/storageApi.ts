import { settings } from '@/common/settings'
import { createUploadApi, type StoragePolicy } from '@/common/storage/uploadApi'
import { businessGateway } from '../http/clients'
import { mainPolicy } from '../http/policy'

/**
 * If an upload fails, no error message appears automatically: the page shows the error together with the name
 * of the file. An expired token is renewed, as for all requests.
 */
const policy: StoragePolicy = { identity: () => mainPolicy.identity(), renewal: mainPolicy.renewal }

/** Creates the functions that upload and delete files on this gateway. */
export const storageAt = (gateway: string) => createUploadApi(() => gateway, policy)
export const businessStorage = createUploadApi(businessGateway, policy)
export const registryStorage = createUploadApi(() => settings.registryUrl, policy)
