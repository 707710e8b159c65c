import chatGlyph from 'lucide-static/icons/message-circle.svg?raw'
import removeFrequentGlyph from 'lucide-static/icons/star-off.svg?raw'
import addFrequentGlyph from 'lucide-static/icons/star.svg?raw'
import removeFriendGlyph from 'lucide-static/icons/user-minus.svg?raw'
import addFriendGlyph from 'lucide-static/icons/user-plus.svg?raw'
import type { BarAction } from '../shared/ActionBar.vue'
import type { Acquaintance, FrequentContactState } from './usePersonAndRelation'

export interface PersonSteps {
  befriend: () => unknown
  unfriend: () => unknown
  addFrequent: () => unknown
  removeFrequent: () => unknown
  chat: () => unknown
}

/** Returns the buttons of the bar below a person's card, in this order. */
export function personActions(
  { offers, isFriend }: Pick<Acquaintance, 'offers' | 'isFriend'>,
  frequentState: FrequentContactState,
  steps: PersonSteps,
): BarAction[] {
  if (offers === 'nothing') return []
  return [
    isFriend
      ? { name: '取消好友', svg: removeFriendGlyph, run: steps.unfriend }
      : { name: '加为好友', svg: addFriendGlyph, run: steps.befriend },
    ...(frequentState === true
      ? [{ name: '取消常用', svg: removeFrequentGlyph, run: steps.removeFrequent }]
      : []),
    ...(frequentState === false ? [{ name: '添加常用', svg: addFrequentGlyph, run: steps.addFrequent }] : []),
    { name: '发消息', svg: chatGlyph, run: steps.chat },
  ]
}
