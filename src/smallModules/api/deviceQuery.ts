import { useModuleStore } from '../store'

/** Returns the id and the name of the user's device. Some searches in the registry require them. */
export function deviceQuery(): { deviceId: string; deviceName: string } {
  const { deviceId, deviceName } = useModuleStore()
  return { deviceId, deviceName }
}
