import { useModuleStore } from '../store'

/** Some of the registry's searches want to know the device. */
export function deviceQuery() {
  const { deviceId, deviceName } = useModuleStore()
  return { deviceId, deviceName }
}
