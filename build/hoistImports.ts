import { posix } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

type Chunks = Record<string, Rolldown.RenderedChunk>

function indirectImports(chunks: Chunks, { fileName, imports }: Rolldown.RenderedChunk) {
  const needed = new Set(imports)
  for (const name of needed) chunks[name]?.imports.forEach((imported) => needed.add(imported))
  return [...needed].filter((name) => name !== fileName && !imports.includes(name))
}

/**
 * Makes the browser load all direct and indirect imports of a lazily loaded file at the same time. Without
 * this plugin, the browser only finds the imports of a file after this file has loaded. The plugin adds the
 * indirect imports at the end of the lazy file, so that the files still run in the same order.
 */
export const hoistImports = (): Plugin => ({
  name: 'hoist-imports',
  apply: 'build',
  renderChunk(code, chunk, _options, { chunks }) {
    // Checks whether any other file imports this file lazily. `chunk.isDynamicEntry` cannot be used: it is
    // always false for a file that was built from a group in `chunks.ts`, even if the file contains a lazily
    // loaded page.
    const isLazy = Object.values(chunks).some(({ dynamicImports }) => dynamicImports.includes(chunk.fileName))
    if (!isLazy) return
    const folder = posix.dirname(chunk.fileName)
    const lines = indirectImports(chunks, chunk).map((name) => `import './${posix.relative(folder, name)}'`)
    return { code: [code, ...lines].join('\n'), map: null }
  },
})
