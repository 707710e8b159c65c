import type { Plugin, Rolldown } from 'vite'

const KIT = 'node_modules/element-plus/'
/**
 * What a phone loads only when it is asked for a desktop form by name, the tools around a scene, which open on a
 * desktop alone, and the page that tries the kit.
 */
const MAY_USE_IT =
  /desktop-kit\/|form-engine\/desktop\/|scene\/(designer\/\w+|dialogs|viewer\/desktop)\/|pages\/DatePickerTest/

type Chunk = Rolldown.OutputChunk

const holdsKit = ({ moduleIds }: Chunk) => moduleIds.some((id) => id.includes(KIT))

type IsLazy = (moduleId: string) => boolean

/** A group has no module of its own to be named after, and may hold lazy pages for phones beside others. */
const isForDesktop = ({ facadeModuleId, moduleIds }: Chunk, isLazy: IsLazy) =>
  (facadeModuleId ? [facadeModuleId] : moduleIds.filter(isLazy)).every((id) => MAY_USE_IT.test(id))

/** All that the pages can load, now or later, without asking for a part of the desktop form. */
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

/** Fails the build when code for phones brings a part of the desktop kit along. */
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
