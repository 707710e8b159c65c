import { useLevels } from '@/common/ui/levels/useLevels'
import { getDictListByType, type DictEntry } from '../../../foundation/api/systemApi'
import { getBusinessDictList, getDictListByParentId } from '../../runtime/api/dictApi'
import { useForm } from '../../runtime/inject'

export interface RegionOptions {
  /**
   * "2": the user chooses from the business dictionary `dictKey`. Otherwise from the built-in list of places.
   */
  dictType?: string
  dictKey?: string
  clearable?: boolean
}

/**
 * Loads the top level of the dictionary, or the entries below `parent`. This is the code of an entry in a
 * business dictionary, and the id of an entry in the built-in list of places.
 */
export function requestRegionLevel({ dictType, dictKey }: RegionOptions, parent?: string) {
  if (dictType === '2') return dictKey ? getBusinessDictList(dictKey, parent) : undefined
  return parent === undefined ? getDictListByType('location') : getDictListByParentId(parent)
}

/**
 * Loads the levels of a region field's dictionary, one after another. Sends no requests if the form is not
 * trusted.
 */
export function useRegionLevels(options: RegionOptions) {
  const mayAsk = useForm()?.isTrusted ?? true
  return useLevels<DictEntry>((parent) => (mayAsk ? requestRegionLevel(options, parent?.value) : undefined))
}
