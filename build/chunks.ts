import type { Rolldown } from 'vite'

const KIT_CORE = '(toast|popup|overlay|loading|icon|badge)'

/**
 * Left alone, the bundler cuts what nearly every page needs into a dozen tiny files, each a request of its own.
 * A group also takes all that its members import, unless an earlier group has it.
 */
export const chunkGroups: Rolldown.CodeSplittingGroup[] = [
  { name: 'framework', test: /node_modules\/(@vue|vue|vue-router|pinia)\/|plugin-vue:export-helper/ },
  { name: 'kit', test: new RegExp(`vant/es/(${KIT_CORE}|utils)/[\\w-]+\\.mjs$`) },
  { name: 'kit-styles', test: new RegExp(`vant/es/${KIT_CORE}/(index\\.css|style/)`) },
]
