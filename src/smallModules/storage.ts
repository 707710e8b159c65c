import { settings } from '@/common/settings'
import { createStorageApi } from '@/common/storage/storageApi'
import { renewal } from './renewal'
import { useModuleStore } from './store'

/** Photos, logos and card pictures. A failure is for the screen to show. */
export const registryStorage = createStorageApi(() => settings.registryUrl, {
  identity: () => ({ token: useModuleStore().token }),
  renewal,
})
