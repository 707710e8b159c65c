import { useLevels, type LevelUnder } from '@/common/ui/levels/useLevels'
import {
  getRegistryDictListByParentId,
  getRegistryDictListByType,
  type RegistryDictionary,
  type RegistryDictItem,
} from '../api/unitRegistryApi'
import { dataOf } from '../read/useReading'

/**
 * Returns true if the dictionary has only one level. All its entries are then marked as `leaf`, so that a tap
 * on an entry does not open a next level.
 */
const isFlat = (dictionary: RegistryDictionary) => dictionary === 'enterprise_scale'

/**
 * Loads the entries of a registry dictionary level by level: first the top level, then the children of the
 * entry that the user taps. Pass the result to `LevelSheet` or `LevelWalk`, which display the levels.
 */
export const useDictionaryLevels = (dictionary: RegistryDictionary): LevelUnder<RegistryDictItem> =>
  useLevels<RegistryDictItem>(async (parent) => {
    const answer = await (parent
      ? getRegistryDictListByParentId(parent.value)
      : getRegistryDictListByType(dictionary))
    const entries = dataOf(answer)
    return { data: isFlat(dictionary) ? entries?.map((entry) => ({ ...entry, leaf: true })) : entries }
  })
