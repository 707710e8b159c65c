import { posix } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

type Chunks = Record<string, Rolldown.RenderedChunk>

function indirectImports(chunks: Chunks, { fileName, imports }: Rolldown.RenderedChunk) {
  const needed = new Set(imports)
  for (const name of needed) chunks[name]?.imports.forEach((imported) => needed.add(imported))
  return [...needed].filter((name) => name !== fileName && !imports.includes(name))
}

/**
 * The loader of classic scripts learns of a file only when the one that imports it has come, so a chain of five
 * imports makes five waves of files. A lazy file that names all it needs is followed by one wave.
 * The names come last, which leaves the order in which the files run as it was.
 */
export const hoistImports = (): Plugin => ({
  name: 'hoist-imports',
  apply: 'build',
  renderChunk(code, chunk, _options, { chunks }) {
    // A group is loaded lazily, too, when a page lies in it, but does not count as a dynamic entry.
    const isLazy = Object.values(chunks).some(({ dynamicImports }) => dynamicImports.includes(chunk.fileName))
    if (!isLazy) return
    const folder = posix.dirname(chunk.fileName)
    const lines = indirectImports(chunks, chunk).map((name) => `import './${posix.relative(folder, name)}'`)
    return { code: [code, ...lines].join('\n'), map: null }
  },
})
