import type { TaskActionItem } from '@/quorixMobile/foundation/types/task'

const MOST_BUTTONS = 4

/**
 * Splits the actions of a task into two groups. Some actions have a button of their own, and the others are
 * in the menu "更多" (more). If there are more than four actions, the last button opens this menu.
 */
export function splitActions(actions: TaskActionItem[] | null | undefined): {
  shown: TaskActionItem[]
  hidden: TaskActionItem[]
} {
  const all = actions ?? []
  const shown = all.length > MOST_BUTTONS ? MOST_BUTTONS - 1 : all.length
  return { shown: all.slice(0, shown), hidden: all.slice(shown) }
}
