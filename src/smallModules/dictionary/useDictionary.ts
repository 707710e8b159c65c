import { useLevels } from '@/common/ui/levels/useLevels'
import {
  getRegistryDictListByParentId,
  getRegistryDictListByType,
  type RegistryDictionary,
  type RegistryDictItem,
} from '../api/unitRegistryApi'
import { dataOf } from '../read/useReading'

/** The levels of a registry dictionary, for `LevelSheet` or `LevelWalk`. A refused one can be asked for again. */
export const useDictionary = (dictionary: RegistryDictionary) =>
  useLevels<RegistryDictItem>(async (parent) => {
    const answer = await (parent
      ? getRegistryDictListByParentId(parent.value)
      : getRegistryDictListByType(dictionary))
    return { data: dataOf(answer) }
  })
