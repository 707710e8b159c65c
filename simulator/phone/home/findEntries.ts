import type { LauncherGroup } from './launcher'
import { subjects } from './subjects'

const plain = (text: string) => text.toLowerCase().replace(/\s/g, '')

/** The groups with only those entries that the text names: by name or address, or by what they belong to. */
export function findEntries<Group extends LauncherGroup>(groups: Group[], text: string): Group[] {
  const wanted = plain(text)
  const names = (...texts: string[]) => texts.some((one) => plain(one).includes(wanted))
  return groups
    .map((group) => {
      const isNamed = names(group.title, subjects[group.subject])
      return { ...group, entries: group.entries.filter(({ name, path }) => isNamed || names(name, path)) }
    })
    .filter(({ entries }) => entries.length)
}
