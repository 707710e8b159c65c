import { useModuleStore } from '@/smallModules/store'

/** Whether the shell takes the photo: the web view of an iPhone has no camera. */
export const isNativeCapture = () => useModuleStore().deviceType === '2'
