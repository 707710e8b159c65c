import { getDictListByType, type DictEntry } from '../../../foundation/api/systemApi'
import { getBusinessDictList, getDictListByParentId } from '../../runtime/api/dictApi'
import { useForm } from '../../runtime/inject'
import { useLoadedList, type LoadedList } from '../loadedList'

export interface RegionOptions {
  /** "2": the business dictionary named by `dictKey`; otherwise the built-in places. */
  dictType?: string
  dictKey?: string
  clearable?: boolean
}

function requestLevel({ dictType, dictKey }: RegionOptions, parent?: string) {
  if (dictType === '2') return dictKey ? getBusinessDictList(dictKey, parent) : undefined
  return parent === undefined ? getDictListByType('location') : getDictListByParentId(parent)
}

/** The levels of a field's dictionary: the top one is asked for at once, each other once, when it is wanted. */
export function useRegionLevels(options: RegionOptions) {
  const mayAsk = useForm()?.isTrusted ?? true
  const levels = new Map<string | undefined, LoadedList<DictEntry>>()

  /** Without a parent, the top level. One whose request failed is asked for again. */
  function levelUnder(parent?: DictEntry): LoadedList<DictEntry> {
    const level =
      levels.get(parent?.value) ??
      useLoadedList(() => (mayAsk ? requestLevel(options, parent?.value) : undefined))
    levels.set(parent?.value, level)
    if (level.hasFailed) void level.reload()
    return level
  }

  levelUnder()
  return { levelUnder }
}

export type RegionLevels = ReturnType<typeof useRegionLevels>
