import { useLevels } from '@/common/ui/levels/useLevels'
import { getDictListByType, type DictEntry } from '../../../foundation/api/systemApi'
import { getBusinessDictList, getDictListByParentId } from '../../runtime/api/dictApi'
import { useForm } from '../../runtime/inject'

export interface RegionOptions {
  /** "2": the business dictionary named by `dictKey`; otherwise the built-in places. */
  dictType?: string
  dictKey?: string
  clearable?: boolean
}

/** The top level, or the entries under `parent`: the code of a business entry, the id of a place. */
export function requestRegionLevel({ dictType, dictKey }: RegionOptions, parent?: string) {
  if (dictType === '2') return dictKey ? getBusinessDictList(dictKey, parent) : undefined
  return parent === undefined ? getDictListByType('location') : getDictListByParentId(parent)
}

/** The levels of a field's dictionary. */
export function useRegionLevels(options: RegionOptions) {
  const mayAsk = useForm()?.isTrusted ?? true
  return useLevels<DictEntry>((parent) => (mayAsk ? requestRegionLevel(options, parent?.value) : undefined))
}
