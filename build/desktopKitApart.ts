import type { Plugin, Rolldown } from 'vite'

const KIT = 'node_modules/element-plus/'
/**
 * The code that may use Element Plus: the desktop form, the desktop tools for diagrams, and a test page for
 * the date picker. Phones do not load this code, unless a page explicitly asks for the desktop form.
 */
const MAY_USE_IT =
  /desktop-kit\/|form-engine\/desktop\/|scene\/(designer\/\w+|dialogs|viewer\/desktop)\/|pages\/DatePickerTest/

type Chunk = Rolldown.OutputChunk

const holdsKit = ({ moduleIds }: Chunk) => moduleIds.some((id) => id.includes(KIT))

type IsLazy = (moduleId: string) => boolean

/**
 * Returns true if all pages in a chunk may use Element Plus. For most chunks, only the main module is
 * checked. A chunk from a group in `chunks.ts` has no main module and may contain several pages. In such a
 * chunk, all lazily loaded modules are checked.
 */
const isForDesktop = ({ facadeModuleId, moduleIds }: Chunk, isLazy: IsLazy) =>
  (facadeModuleId ? [facadeModuleId] : moduleIds.filter(isLazy)).every((id) => MAY_USE_IT.test(id))

/**
 * Returns all chunks that a phone can load. Chunks that are only loaded through the desktop form are left
 * out. Each chunk is mapped to the name of a file that loads it.
 */
function phoneChunks(bundle: Rolldown.OutputBundle, isLazy: IsLazy) {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  const named = new Map(chunks.map((chunk) => [chunk.fileName, chunk]))
  const reached = new Map(chunks.filter(({ isEntry }) => isEntry).map((entry) => [entry, 'a page']))
  for (const chunk of reached.keys()) {
    const later = chunk.dynamicImports.filter((name) => {
      const part = named.get(name)
      return part && !isForDesktop(part, isLazy)
    })
    for (const name of [...chunk.imports, ...later]) {
      const next = named.get(name)
      if (next && !reached.has(next)) reached.set(next, chunk.fileName)
    }
  }
  return reached
}

/** Fails the build if code for phones would load a part of Element Plus. */
export function desktopKitApart(): Plugin {
  return {
    name: 'desktop-kit-apart',
    apply: 'build',
    writeBundle(_, bundle) {
      const isLazy = (id: string) => Boolean(this.getModuleInfo(id)?.dynamicImporters.length)
      const kit = [...phoneChunks(bundle, isLazy)].find(([chunk]) => holdsKit(chunk))
      if (kit) this.error(`${kit[0].fileName} holds a part of the desktop kit, and is loaded by ${kit[1]}.`)
    },
  }
}
