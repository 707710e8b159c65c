import { dynamicConfig } from '../../data/dynamicConfig'
import { homeRecords } from '../../data/phoneRecords'
import { signedInUser, userInfoFor } from '../shell/session'
import { storage } from '../shell/storage'
import type { CustomKeyHandlers, Handlers } from './types'

const BACKUP_KEY = 'shell.cardBackup'
const tipsKey = () => `shell.tips.${signedInUser()?.userId}`

export const recordHandlers = {
  userInfo: async (_, answer, view) => answer(await userInfoFor(view)),

  reload(request, answer) {
    // Nothing to do for the other two: an opener is asked to refresh on every return.
    if (!request || request.type === 'backRefreshFlag') return
    const record = homeRecords[request.type]
    answer(request.type === 'businessData' ? { businessData: record } : record)
  },
} satisfies Partial<Handlers>

export const recordKeys = {
  setStorage: ({ key, value }, answer) => answer(storage.set(key, value)),
  // A stored text is answered as JSON too, quotes and all.
  getStorage: ({ key }, answer) => answer(JSON.stringify(storage.get(key))),
  clearStorage: ({ key }, answer) => answer(storage.remove(key)),
  dynamicConfig: ({ configPath }, answer) =>
    answer(Object.fromEntries(configPath.map((path) => [path, dynamicConfig[path] ?? '']))),

  nativeDocumentSave: ({ copyData }) => storage.set(BACKUP_KEY, copyData),
  nativeDocumentImport: (_, answer) =>
    answer(storage.get(BACKUP_KEY) ?? { enterpriseData: [], otherCardData: [], myCardData: [] }),

  example(request, answer) {
    if (request.keyStr === 'example_save') storage.set(tipsKey(), request.query)
    else answer(storage.get(tipsKey()) ?? {})
  },
} satisfies Partial<CustomKeyHandlers>
