import { onScopeDispose, shallowRef } from 'vue'
import { readJsonRecord } from '@/common/json'
import { askShell } from '@/smallModules/nativeHelper'

/** If the native app has not responded after this time, the page shows its default texts. */
const SHELL_PATIENCE_MS = 3000

const cards = {
  createTitle: ['xyhy.children.cjTitle.content', '单位/组织/团队'],
  joinSubtitle: [
    'xyhy.children.jrSubTitle.content',
    '申请加入单位，通过审核后，你将成为成员与你的同事或组织成员一起高效协作。',
  ],
  joinTitle: ['xyhy.children.jrTitle.content', '单位/组织/团队'],
  createSubtitle: [
    'xyhy.children.cjSubTitle.content',
    '创建成功后，你将默认成为管理员，可以管理单位、添加成员，还有更多适用功能，与你的同事或组织成员开启协作之旅',
  ],
  applications: ['xyhy.children.applyListTitle.content', '已申请的单位'],
} as const

type CardTexts = Record<keyof typeof cards, string>

function textsFrom(configured: Partial<Record<string, string>> = {}) {
  const texts = Object.entries(cards).map(([name, [path, standard]]) => [name, configured[path] || standard])
  return Object.fromEntries(texts) as CardTexts
}

/**
 * Loads the texts of the cards from the native app, because each edition of the app can have its own texts.
 * If the native app does not respond in time, the default texts are used.
 * While the texts are loading, the result is undefined and the cards have no texts. The default texts are not
 * shown during this time, because they could change a moment later.
 */
export function useCardTexts() {
  const texts = shallowRef<CardTexts>()
  const timer = setTimeout(() => (texts.value ??= textsFrom()), SHELL_PATIENCE_MS)
  onScopeDispose(() => clearTimeout(timer))

  const configPath = Object.values(cards).map(([path]) => path)
  void askShell('dynamicConfig', { configPath }).then((answer) => {
    texts.value = textsFrom(readJsonRecord(answer))
  })
  return texts
}
