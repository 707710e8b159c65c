import { settings } from '@/common/settings'
import { createUploadApi } from '@/common/storage/uploadApi'
import { renewal } from './renewal'
import { useModuleStore } from './store'

/**
 * Uploads pictures to the registry, such as photos of users and logos of units. If an upload fails, the
 * screen must show an error message itself.
 */
export const registryStorage = createUploadApi(() => settings.registryUrl, {
  identity: () => ({ token: useModuleStore().token }),
  renewal,
})
