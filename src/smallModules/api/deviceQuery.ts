import { useModuleStore } from '../store'

/** Returns the device fields that some searches in the registry require. */
export function deviceQuery() {
  const { deviceId, deviceName } = useModuleStore()
  return { deviceId, deviceName }
}
