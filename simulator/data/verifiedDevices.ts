import { sampleTime } from '../world/clock'

/**
 * A device in the list of verified devices that a user can see. The devices that may sign in without a
 * further check are stored elsewhere: as `trustedDevices` in `accounts.ts`.
 */
export interface Device {
  id: string
  userId: string
  deviceId: string
  deviceName: string
  lastLoginTime: string
}

export const verifiedDevices = (): Device[] =>
  [
    { deviceId: 'simulated-phone', deviceName: '模拟手机', lastLoginTime: sampleTime(-1, '08:42') },
    { deviceId: 'office-tablet', deviceName: '销售部平板', lastLoginTime: sampleTime(-6, '14:05') },
    { deviceId: 'old-phone', deviceName: '王芳的旧手机', lastLoginTime: sampleTime(-83, '19:27') },
  ].map((device, index) => ({ ...device, id: `device-${index + 1}`, userId: 'user-wangfang' }))
