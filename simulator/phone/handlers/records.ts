import { toast } from '@/common/ui/toast'
import { dynamicConfig } from '../../data/dynamicConfig'
import { homeRecords } from '../../data/phoneRecords'
import { timeText } from '../../world/clock'
import ChoiceSheet from '../screens/ChoiceSheet.vue'
import { signedInUser, userInfoFor } from '../shell/session'
import { showScreen } from '../shell/stack'
import { storage } from '../shell/storage'
import type { CustomKeyHandlers, Handlers } from './types'

/** The saved backups of address books, by file name. */
const BACKUPS_KEY = 'shell.cardBackups'
const savedFiles = () => (storage.get(BACKUPS_KEY) ?? {}) as Record<string, unknown>
const tipsKey = () => `shell.tips.${signedInUser()?.userId}`

export const recordHandlers = {
  userInfo: async (_, answer, view) => answer(await userInfoFor(view)),

  reload(request, answer) {
    // The page only asks to be refreshed. Nothing to do: the simulator refreshes a page anyway when the user
    // returns to it.
    if (!request || request.type === 'backRefreshFlag') return
    const record = homeRecords[request.type]
    answer(request.type === 'businessData' ? { businessData: record } : record)
  },
} satisfies Partial<Handlers>

export const recordKeys = {
  setStorage: ({ key, value }, answer) => answer(storage.set(key, value)),
  // A stored text is converted to JSON like any other value. So the response contains the text in quotation
  // marks.
  getStorage: ({ key }, answer) => answer(JSON.stringify(storage.get(key))),
  clearStorage: ({ key }, answer) => answer(storage.remove(key)),
  dynamicConfig: ({ configPath }, answer) =>
    answer(Object.fromEntries(configPath.map((path) => [path, dynamicConfig[path] ?? '']))),

  nativeDocumentSave({ copyData }) {
    const name = `通讯录备份 ${timeText()}.json`
    storage.set(BACKUPS_KEY, { ...savedFiles(), [name]: copyData })
    toast(`已保存“${name}”`)
  },
  nativeDocumentImport(_, answer) {
    const outcomes = { ...savedFiles(), '别的文件.json': { title: '购物清单', items: ['茶叶', '电池'] } }
    showScreen(ChoiceSheet, { title: '选择文件', outcomes }, (content) => answer(content))
  },

  example(request, answer) {
    if (request.keyStr === 'example_save') storage.set(tipsKey(), request.query)
    else answer(storage.get(tipsKey()) ?? {})
  },
} satisfies Partial<CustomKeyHandlers>
