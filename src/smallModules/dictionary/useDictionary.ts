import { useLevels } from '@/common/ui/levels/useLevels'
import {
  getRegistryDictListByParentId,
  getRegistryDictListByType,
  type RegistryDictionary,
  type RegistryDictItem,
} from '../api/unitRegistryApi'
import { dataOf } from '../read/useReading'

/** The dictionary of company sizes has only one level, so the `leaf` field of its entries is ignored. */
const isFlat = (dictionary: RegistryDictionary) => dictionary === 'enterprise_scale'

/**
 * Loads the levels of a registry dictionary, for `LevelSheet` or `LevelWalk`. A level that has failed can be
 * loaded again.
 */
export const useDictionary = (dictionary: RegistryDictionary) =>
  useLevels<RegistryDictItem>(async (parent) => {
    const answer = await (parent
      ? getRegistryDictListByParentId(parent.value)
      : getRegistryDictListByType(dictionary))
    const entries = dataOf(answer)
    return { data: isFlat(dictionary) ? entries?.map((entry) => ({ ...entry, leaf: true })) : entries }
  })
