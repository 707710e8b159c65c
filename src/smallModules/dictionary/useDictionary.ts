import { useLevels } from '@/common/ui/levels/useLevels'
import {
  getRegistryDictListByParentId,
  getRegistryDictListByType,
  type RegistryDictionary,
  type RegistryDictItem,
} from '../api/unitRegistryApi'
import { dataOf } from '../read/useReading'

/** Staff sizes have one level, whatever their `leaf` says. */
const isFlat = (dictionary: RegistryDictionary) => dictionary === 'enterprise_scale'

/** The levels of a registry dictionary, for `LevelSheet` or `LevelWalk`. A refused one can be asked for again. */
export const useDictionary = (dictionary: RegistryDictionary) =>
  useLevels<RegistryDictItem>(async (parent) => {
    const answer = await (parent
      ? getRegistryDictListByParentId(parent.value)
      : getRegistryDictListByType(dictionary))
    const entries = dataOf(answer)
    return { data: isFlat(dictionary) ? entries?.map((entry) => ({ ...entry, leaf: true })) : entries }
  })
