import { readJsonList } from '@/common/json'

export interface ImportedPerson {
  /** Spelled so by every source. */
  username: string
  mobile: string
}

/** Nothing for any other result, such as that of a page that was left. */
export const readPeople = (result: unknown): ImportedPerson[] | undefined =>
  readJsonList<Partial<ImportedPerson> | null>(result)?.map((person) => ({
    username: person?.username ?? '',
    mobile: person?.mobile ?? '',
  }))
