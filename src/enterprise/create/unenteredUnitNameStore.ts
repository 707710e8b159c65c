import { changeStored, readStored } from '@/common/use/changeStored'

/**
 * The names of units that the user has tried to create or to link to this app, and may not have entered yet.
 * The shell stores them.
 * Example: the user leaves the page before the response arrives, and later submits the same name again. The
 * page then opens the existing unit, instead of rejecting the name.
 */
export function unenteredUnitNameStore(userId = '') {
  const key = `unenteredUnits${userId}`
  const change = (next: (names: string[]) => string[]) => changeStored(key, next).catch(() => {})
  return {
    add: (name: string) => change((names) => [...names, name.trim()]),
    delete: (name: string) => change((names) => names.filter((one) => one !== name.trim())),
    has: (name: string) =>
      readStored<string>(key).then(
        (names) => names.includes(name.trim()),
        () => false,
      ),
  }
}
