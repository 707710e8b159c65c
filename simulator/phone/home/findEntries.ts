import type { LauncherGroup } from './launcher'
import { subjects } from './subjects'

const plain = (text: string) => text.toLowerCase().replace(/\s/g, '')

/**
 * Searches the home screen for entries whose name or address contains the text. If the title of a group or of
 * its subject contains the text, all entries of this group are found.
 */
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
