import { useLoadedList, type LoadedList } from '../../use/loadedList'

/** What a dictionary holds. */
export interface LevelEntry {
  label: string
  value: string
  /** True for an entry with nothing below it. */
  leaf?: boolean
}

/** Gives the entries directly below one; without a parent, the top level. */
export type LevelUnder<Entry> = (parent?: Entry) => LoadedList<Entry>

/** A dictionary that comes level by level: the top one is asked for at once, each other once, when it is wanted. */
export function useLevels<Entry extends LevelEntry>(
  request: (parent?: Entry) => Promise<{ data?: Entry[] | null }> | undefined,
): LevelUnder<Entry> {
  const levels = new Map<string | undefined, LoadedList<Entry>>()

  /** One whose request failed is asked for again. */
  function levelUnder(parent?: Entry): LoadedList<Entry> {
    const level = levels.get(parent?.value) ?? useLoadedList(() => request(parent))
    levels.set(parent?.value, level)
    if (level.hasFailed) void level.reload()
    return level
  }

  levelUnder()
  return levelUnder
}
