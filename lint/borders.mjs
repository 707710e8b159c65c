// Which import crosses a border. Every path here is relative to src/, with forward slashes.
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
  `src/${path} belongs to no layer. Move it into one, or name its folder in lint/layers.mjs.`

/** @type {(file: string, source: string) => string | undefined} Nothing for a package. */
function resolve(file, source) {
  if (source.startsWith('.')) return posix.join(posix.dirname(file), source)
  if (/^@?\//.test(source)) return posix.join('.', source.replace('@', ''))
  if (/^@(simulator|testing)(\/|$)/.test(source)) return posix.join('..', source.slice(1))
}

/** @param {string} path A pattern reaches every layer below its last plain folder. */
function layersReachedBy(path) {
  const wildcardAt = path.search(WILDCARD)
  if (wildcardAt < 0) return [layerOf(path)]
  const start = path.slice(0, path.lastIndexOf('/', wildcardAt) + 1)
  return [...layers.filter(({ folder }) => folder.startsWith(start)), layerOf(`${start}*`)]
}

/** @type {(file: string, source: string) => string | undefined} Why `file` may not import `source`. */
export function objectionTo(file, source) {
  const own = layerOf(file)
  if (!own) return unknownFolder(file)
  if (file.includes('/core/') && VUE_AND_ITS_KITS.test(source))
    return 'A core/ holds plain rules, without Vue. Take plain values, and keep the state in a use….ts outside it.'
  if (source.startsWith('*'))
    return 'Nobody can tell where this import leads. Write its path out, or choose from an import.meta.glob.'

  const path = resolve(file, source)
  if (path === undefined) return
  if (liesIn(path, '..')) return 'Only src/ ships. Let the simulator or the test hand in what you need.'
  for (const layer of layersReachedBy(path)) {
    if (!layer) return unknownFolder(path)
    if (layer !== own && !own.knows.includes(layer.folder))
      return `${own.folder} may not import from ${layer.folder}. ${own.wayOut}`
  }
}
