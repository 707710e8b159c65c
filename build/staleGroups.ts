import type { Plugin } from 'vite'
import { groupedPaths } from './chunks.ts'

/** The plain paths among which a pattern chooses: "a/(b|c)" stands for "a/b" and "a/c". */
function alternatives(pattern: string): string[] {
  const [group, choices = ''] = /\((?!\?)([^()]*)\)/.exec(pattern) ?? []
  if (group === undefined) return pattern.split('|')
  return choices.split('|').flatMap((choice) => alternatives(pattern.replace(group, () => choice)))
}

/** A file that is moved or renamed would leave its group unnoticed, and pages would read more files again. */
export const staleGroups = (): Plugin => ({
  name: 'stale-groups',
  apply: 'build',
  buildEnd(failure) {
    if (failure) return
    const files = [...this.getModuleIds()].join('\n')
    const stale = new Set(groupedPaths.flatMap(alternatives).filter((path) => !new RegExp(path).test(files)))
    if (stale.size)
      this.error(`The groups in build/chunks.ts name what is in no page: ${[...stale].join(', ')}`)
  },
})
