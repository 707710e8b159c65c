import { logUnlessShown } from '@/common/http/failure'
import { getDictListByType, type DictEntry } from '../../foundation/api/systemApi'
import { convertNumbersToTexts } from '../core/convertNumbersToTexts'
import { dictionaryCodes } from '../core/fields'

/**
 * Loads the lists of choices for the form, each of them once. If loading a list failed or the list was empty,
 * it is loaded again when it is next needed.
 */
export function useDictionaries() {
  const lists = new Map<string, Promise<DictEntry[]>>()

  async function ask(code: string) {
    try {
      const entries = ((await getDictListByType(code)).data ?? []).map(convertNumbersToTexts)
      if (!entries.length) lists.delete(code)
      return entries
    } catch (error) {
      lists.delete(code)
      throw error
    }
  }

  function entriesOf(code: string): Promise<DictEntry[]> {
    const list = lists.get(code) ?? ask(code)
    lists.set(code, list)
    return list
  }

  const askForAll = () => dictionaryCodes.forEach((code) => void entriesOf(code).catch(logUnlessShown))

  return { entriesOf, askForAll }
}
