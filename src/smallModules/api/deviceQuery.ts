import { useModuleStore } from '../store'

/** Returns the id and the name of the user's device. Some searches in the registry require them. */
export function deviceQuery() {
  const { deviceId, deviceName } = useModuleStore()
  return { deviceId, deviceName }
}
