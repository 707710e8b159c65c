import { posix } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

type Chunks = Record<string, Rolldown.RenderedChunk>

function indirectImports(chunks: Chunks, { fileName, imports }: Rolldown.RenderedChunk) {
  const needed = new Set(imports)
  for (const name of needed) chunks[name]?.imports.forEach((imported) => needed.add(imported))
  return [...needed].filter((name) => name !== fileName && !imports.includes(name))
}

/**
 * Makes the browser load all direct and indirect imports of a lazily loaded file in one step. The loader of
 * classic scripts only finds the imports of a file after that file has loaded, so a chain of five imports
 * would load in five steps. Therefore this plugin adds the indirect imports to the lazy file. They are added
 * at the end, so that the files still run in the same order.
 */
export const hoistImports = (): Plugin => ({
  name: 'hoist-imports',
  apply: 'build',
  renderChunk(code, chunk, _options, { chunks }) {
    // Looks for a lazy import of this file. `chunk.isDynamicEntry` is not enough, because it is false for a
    // group (see `chunks.ts`). But a group that contains a page is loaded lazily, too.
    const isLazy = Object.values(chunks).some(({ dynamicImports }) => dynamicImports.includes(chunk.fileName))
    if (!isLazy) return
    const folder = posix.dirname(chunk.fileName)
    const lines = indirectImports(chunks, chunk).map((name) => `import './${posix.relative(folder, name)}'`)
    return { code: [code, ...lines].join('\n'), map: null }
  },
})
