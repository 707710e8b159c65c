import { settings } from '@/common/settings'
import { createStorageApi, type StoragePolicy } from '@/common/storage/storageApi'
import { businessGateway } from '../http/clients'
import { mainPolicy } from '../http/policy'

/** An expired token is renewed as everywhere. A failure is for the screen to show, with the file's name. */
const policy: StoragePolicy = { identity: () => mainPolicy.identity(), renewal: mainPolicy.renewal }

export const storageAt = (gateway: string) => createStorageApi(() => gateway, policy)
export const businessStorage = createStorageApi(businessGateway, policy)
export const registryStorage = createStorageApi(() => settings.registryUrl, policy)
