import { useModuleStore } from '@/smallModules/store'

/** True if the shell must take the photo, because the web view of an iPhone cannot use the camera. */
export const isNativeCapture = () => useModuleStore().deviceType === '2'
