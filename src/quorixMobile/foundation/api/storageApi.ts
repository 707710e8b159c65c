import { settings } from '@/common/settings'
import { createStorageApi, type StoragePolicy } from '@/common/storage/storageApi'
import { businessGateway } from '../http/clients'
import { mainPolicy } from '../http/policy'

/**
 * If an upload fails, no error message appears automatically: the page shows the error together with the name
 * of the file. An expired token is renewed, as for all requests.
 */
const policy: StoragePolicy = { identity: () => mainPolicy.identity(), renewal: mainPolicy.renewal }

/** Creates the functions that upload and delete files on this gateway. */
export const storageAt = (gateway: string) => createStorageApi(() => gateway, policy)
export const businessStorage = createStorageApi(businessGateway, policy)
export const registryStorage = createStorageApi(() => settings.registryUrl, policy)
