import type { Plugin, Rolldown } from 'vite'

const KIT = 'node_modules/element-plus/'
/**
 * The code that may use Element Plus: the desktop form, the tools around a scene, and a test page for the
 * date picker. The tools only open on a desktop. A phone loads the desktop form only if a page opens this
 * form by its name.
 */
const MAY_USE_IT =
  /desktop-kit\/|form-engine\/desktop\/|scene\/(designer\/\w+|dialogs|viewer\/desktop)\/|pages\/DatePickerTest/

type Chunk = Rolldown.OutputChunk

const holdsKit = ({ moduleIds }: Chunk) => moduleIds.some((id) => id.includes(KIT))

type IsLazy = (moduleId: string) => boolean

/**
 * Returns true if all pages in a chunk may use Element Plus. Most chunks have a main module, and only this
 * module is checked. A chunk that was created from a group has none. It may contain lazily loaded pages for
 * phones and for desktops, so all of them are checked.
 */
const isForDesktop = ({ facadeModuleId, moduleIds }: Chunk, isLazy: IsLazy) =>
  (facadeModuleId ? [facadeModuleId] : moduleIds.filter(isLazy)).every((id) => MAY_USE_IT.test(id))

/**
 * Returns all chunks that pages can load on a phone, immediately or later, without opening a part of the
 * desktop form. Each chunk is mapped to the name of a file that loads it.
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
