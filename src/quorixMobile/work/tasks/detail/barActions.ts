import type { TaskActionItem } from '@/quorixMobile/foundation/types/task'

const MOST_BUTTONS = 4

/** What stands in the bar, and what behind its "更多", which takes the place of the last button. */
export function splitActions(actions: TaskActionItem[] | null | undefined) {
  const all = actions ?? []
  const shown = all.length > MOST_BUTTONS ? MOST_BUTTONS - 1 : all.length
  return { shown: all.slice(0, shown), hidden: all.slice(shown) }
}
