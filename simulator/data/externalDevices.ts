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
 * A placeholder for the backend's port in the URLs of stored forms, style pages and scenes. The port is only
 * known while a backend is running, so the backend inserts it when it sends one of them.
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
