import { gatewayUrl } from '../gateways/hosts'

export const externalDevices = [
  { businessId: 'device-101', businessName: '1 号客梯' },
  { businessId: 'device-102', businessName: '2 号货梯' },
  { businessId: 'device-201', businessName: '中央空调主机' },
  { businessId: 'device-202', businessName: '机房精密空调' },
  { businessId: 'device-301', businessName: '消防水泵' },
  { businessId: 'device-401', businessName: '柴油发电机组' },
]

/**
 * Stored forms, style pages and scenes contain URLs of the backend. The backend's port is only known while
 * the backend is running. So the URLs contain this placeholder, and the backend replaces it by the port in
 * its responses.
 */
export const ANY_PORT = '{port}'

const devicePickerUrl = (port: number | string) => `${gatewayUrl('foreign', port)}/picker/devices`

/**
 * The options of a form field in which the user picks a device. The devices are listed on a page of another
 * provider.
 */
export const devicePickerOptions = (port: number | string) => ({
  thirdPluginDialogMobileUrl: devicePickerUrl(port),
  thirdPluginDialogUrl: devicePickerUrl(port),
  thirdPluginDialogName: '选择设备',
})
