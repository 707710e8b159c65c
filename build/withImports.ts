import type { Rolldown } from 'vite'

/** Returns these files and all files that must be loaded before they can run. */
export function withImports(bundle: Rolldown.OutputBundle, first: Rolldown.OutputChunk[]) {
  const chunks = new Set(first)
  for (const chunk of chunks) {
    for (const name of chunk.imports) {
      const imported = bundle[name]
      if (imported?.type === 'chunk') chunks.add(imported)
    }
  }
  return [...chunks]
}
