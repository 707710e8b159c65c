import { dynamicConfig } from '../../data/dynamicConfig'
import { userInfoFor } from '../shell/session'
import { storage } from '../shell/storage'
import type { CustomKeyHandlers, Handlers } from './types'

export const recordHandlers = {
  userInfo: async (_, answer, view) => answer(await userInfoFor(view)),
} satisfies Partial<Handlers>

export const recordKeys = {
  setStorage: ({ key, value }, answer) => answer(storage.set(key, value)),
  // A stored text is answered as JSON too, quotes and all.
  getStorage: ({ key }, answer) => answer(JSON.stringify(storage.get(key))),
  clearStorage: ({ key }, answer) => answer(storage.remove(key)),
  dynamicConfig: ({ configPath }, answer) =>
    answer(Object.fromEntries(configPath.map((path) => [path, dynamicConfig[path] ?? '']))),
} satisfies Partial<CustomKeyHandlers>
