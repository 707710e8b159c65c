import { useShellStore } from '@/shell/store'

/** Whether the shell takes the photo: the web view of an iPhone has no camera. */
export const isNativeCapture = () => useShellStore().deviceType === '2'
