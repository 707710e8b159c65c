import { useLoadedList, type LoadedList } from '../../use/loadedList'

/** An entry of a dictionary: a list of choices with several levels, such as provinces and cities. */
export interface LevelEntry {
  label: string
  value: string
  /** True if there is no level below this entry. */
  leaf?: boolean
}

/** Returns the entries directly below `parent`. Without `parent`, returns the top level. */
export type LevelUnder<Entry> = (parent?: Entry) => LoadedList<Entry>

/**
 * Loads a list of choices level by level, for example first the provinces and then the cities of one
 * province. The top level is loaded immediately. Every other level is loaded when it is first needed, and
 * then kept.
 */
export function useLevels<Entry extends LevelEntry>(
  request: (parent?: Entry) => Promise<{ data?: Entry[] | null }> | undefined,
): LevelUnder<Entry> {
  const levels = new Map<string | undefined, LoadedList<Entry>>()

  /**
   * Returns a level from the cache, or starts to load it. If it has failed to load before, it is loaded
   * again.
   */
  function levelUnder(parent?: Entry): LoadedList<Entry> {
    const level = levels.get(parent?.value) ?? useLoadedList(() => request(parent))
    levels.set(parent?.value, level)
    if (level.hasFailed) void level.reload()
    return level
  }

  levelUnder()
  return levelUnder
}
