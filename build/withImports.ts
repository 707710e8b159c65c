import type { Rolldown } from 'vite'

/** These files and all that must be there before they can run. */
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
