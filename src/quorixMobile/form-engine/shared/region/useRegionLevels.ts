import { useLevels } from '@/common/ui/levels/useLevels'
import { getDictListByType, type DictEntry } from '../../../foundation/api/systemApi'
import { getBusinessDictList, getDictListByParentId } from '../../runtime/api/dictApi'
import { useForm } from '../../runtime/inject'

export interface RegionOptions {
  /**
   * "2": the user selects an entry of the business dictionary `dictKey`. Any other value: the user selects a
   * place from the built-in list.
   */
  dictType?: string
  dictKey?: string
  clearable?: boolean
}

/**
 * Loads the entries below `parent`, or the top level if `parent` is omitted. For a business dictionary,
 * `parent` is the code of an entry. For the built-in list of places, it is the id.
 */
export function requestRegionLevel({ dictType, dictKey }: RegionOptions, parent?: string) {
  if (dictType === '2') return dictKey ? getBusinessDictList(dictKey, parent) : undefined
  return parent === undefined ? getDictListByType('location') : getDictListByParentId(parent)
}

/**
 * Loads the entries of a region field, one level at a time. Sends no requests if the form may not load
 * lists, because any user may have written its definition.
 */
export function useRegionLevels(options: RegionOptions) {
  const mayAsk = useForm()?.mayLoadLists ?? true
  return useLevels<DictEntry>((parent) => (mayAsk ? requestRegionLevel(options, parent?.value) : undefined))
}
