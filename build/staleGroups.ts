import type { Plugin } from 'vite'
import { groupedPaths } from './chunks.ts'

/** Returns the plain paths that a pattern can match: "a/b" and "a/c" for "a/(b|c)". */
function alternatives(pattern: string): string[] {
  const [group, choices = ''] = /\((?!\?)([^()]*)\)/.exec(pattern) ?? []
  if (group === undefined) return pattern.split('|')
  return choices.split('|').flatMap((choice) => alternatives(pattern.replace(group, () => choice)))
}

/**
 * Fails the build if a path in the groups of `chunks.ts` matches no file. Otherwise, a file that was moved or
 * renamed would no longer belong to its group. Nobody would notice, but pages would have to load more files
 * again.
 */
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
