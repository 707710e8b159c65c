import { logUnlessShown } from '@/common/http/failure'
import { getDictListByType, type DictEntry } from '../../foundation/api/systemApi'
import { convertNumbersToTexts } from '../core/convertNumbersToTexts'
import { dictionaryCodes } from '../core/fields'

/**
 * Loads the options for the select fields of the sign-up form. Each list of options is loaded once and then
 * reused. A list that is empty or could not be loaded is requested again the next time.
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
