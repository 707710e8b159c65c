import { settings } from '@/common/settings'
import { createStorageApi, type StoragePolicy } from '@/common/storage/storageApi'
import { businessGateway } from '../http/clients'
import { mainPolicy } from '../http/policy'

/**
 * An expired token is renewed, as for all requests. If an upload fails, no error message appears
 * automatically: the screen shows the error together with the name of the file.
 */
const policy: StoragePolicy = { identity: () => mainPolicy.identity(), renewal: mainPolicy.renewal }

/** Uploads and deletes files on the gateway with this URL. */
export const storageAt = (gateway: string) => createStorageApi(() => gateway, policy)
export const businessStorage = createStorageApi(businessGateway, policy)
export const registryStorage = createStorageApi(() => settings.registryUrl, policy)
