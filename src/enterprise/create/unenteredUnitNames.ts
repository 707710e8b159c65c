import { changeStored, readStored } from '@/common/use/changeStored'

/**
 * The names of units that the user has tried to create, but has not switched to yet. If the user leaves the
 * page before the response arrives, the unit may exist, but the user has no way to open it. The shell stores
 * the names, so that a later page can find the unit when the user submits the same name again.
 */
export function unenteredUnitNames(userId = '') {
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
