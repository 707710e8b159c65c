// The rows of the details pages that consist of one text. A row is hidden if its text is empty.
import reminderGlyph from 'lucide-static/icons/bell.svg?raw'
import clockGlyph from 'lucide-static/icons/clock.svg?raw'
import placeGlyph from 'lucide-static/icons/map-pin.svg?raw'
import repeatGlyph from 'lucide-static/icons/repeat.svg?raw'
import entrustGlyph from 'lucide-static/icons/user-check.svg?raw'
import peopleGlyph from 'lucide-static/icons/users.svg?raw'
import { timeSpanText } from '../core/detailRules'
import type { MemorandumRecord } from '../core/record'
import { reminderText } from '../core/reminders'
import { repeatText } from '../core/repeatRule'

export interface Fact {
  glyph: string
  text?: string | null
}

export function memoFacts({ wqspMemorandumBaseInfo: base = {}, userNames }: MemorandumRecord): Fact[] {
  const otherParty = base.entrustName ?? ''
  return [
    { glyph: clockGlyph, text: timeSpanText(base) },
    { glyph: peopleGlyph, text: userNames && `参与人：${userNames}` },
    { glyph: entrustGlyph, text: base.entrusted && `委托来自：${otherParty}` },
    { glyph: entrustGlyph, text: base.entrustUser && `被委托人：${otherParty}` },
    { glyph: reminderGlyph, text: reminderText(base) },
    { glyph: repeatGlyph, text: repeatText(base) },
    { glyph: placeGlyph, text: base.place },
  ]
}

export function participantFacts(record: MemorandumRecord): Fact[] {
  const names = record.wqspMemorandumInfoUserList?.map(({ userName }) => userName)
  return [{ glyph: peopleGlyph, text: names?.join(',') }]
}
