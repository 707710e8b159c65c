import { useShellStore } from '../store'

/** Some of the registry's searches want to know the device. */
export function deviceQuery() {
  const { deviceId, deviceName } = useShellStore()
  return { deviceId, deviceName }
}
