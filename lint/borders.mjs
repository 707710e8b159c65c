// Decides which imports the linter reports. All paths in this file are relative to `src/` and contain forward
// slashes.
import { posix } from 'node:path'
import { layers } from './layers.mjs'

const WILDCARD = /[*{([]/
const VUE_AND_ITS_KITS = /^(vue|vue-router|pinia|vant|element-plus|@vue)(\/|$)|\.vue$/

/** @type {(path: string, folder: string) => boolean} */
const liesIn = (path, folder) => `${path}/`.startsWith(`${folder}/`)

/** @param {string} path */
export const layerOf = (path) =>
  layers.find(({ folder, isFlat }) => (isFlat ? posix.dirname(path) === folder : liesIn(path, folder)))

/** @param {string} path */
export const unknownFolder = (path) =>
  `src/${path} belongs to no layer. Move the file into a folder that lint/layers.mjs names, or add its folder there.`

/**
 * Returns the path of the imported file, relative to `src/`. Undefined if a package is imported.
 *
 * @type {(file: string, source: string) => string | undefined}
 */
function resolve(file, source) {
  if (source.startsWith('.')) return posix.join(posix.dirname(file), source)
  if (/^@?\//.test(source)) return posix.join('.', source.replace('@', ''))
  if (/^@(simulator|testing)(\/|$)/.test(source)) return posix.join('..', source.slice(1))
}

/**
 * Returns the layers to which an imported path can lead. A layer is a folder of `src/` with its own import
 * rules (see `layers.mjs`). A path without a wildcard leads to a single layer. The path
 * `quorixMobile/{work,scene}` has a wildcard, so it can lead to every layer inside `quorixMobile/`.
 *
 * @param {string} path
 */
function layersReachedBy(path) {
  const wildcardAt = path.search(WILDCARD)
  if (wildcardAt < 0) return [layerOf(path)]
  const start = path.slice(0, path.lastIndexOf('/', wildcardAt) + 1)
  return [...layers.filter(({ folder }) => folder.startsWith(start)), layerOf(`${start}*`)]
}

/**
 * Returns the reason why `file` may not import `source`, or undefined if the import is allowed.
 *
 * @type {(file: string, source: string) => string | undefined}
 */
export function objectionTo(file, source) {
  const own = layerOf(file)
  if (!own) return unknownFolder(file)
  if (file.includes('/core/') && VUE_AND_ITS_KITS.test(source))
    return 'Code in a core/ folder must work without Vue. Pass plain values to it, and keep reactive state in a use….ts file outside the folder.'
  if (source.startsWith('*'))
    return 'The linter cannot tell which file is imported here. Write the whole path, or use import.meta.glob.'

  const path = resolve(file, source)
  if (path === undefined) return
  if (liesIn(path, '..'))
    return 'The product contains only src/. Let the simulator or the test pass in what you need.'
  for (const layer of layersReachedBy(path)) {
    if (!layer) return unknownFolder(path)
    if (layer !== own && !own.knows.includes(layer.folder))
      return `${own.folder} may not import from ${layer.folder}. ${own.wayOut}`
  }
}
