import type { Plugin } from 'vite'
import { withImports } from './withImports.ts'

const KIT = 'node_modules/element-plus/'
/** What a phone loads only when it is asked for a desktop form by name, and the page that tries the kit. */
const MAY_USE_IT = /form-engine\/desktop\/|pages\/DatePickerTest/

/** Fails the build when code for phones brings a part of the desktop kit along. */
export function desktopKitApart(): Plugin {
  return {
    name: 'desktop-kit-apart',
    apply: 'build',
    writeBundle(_, bundle) {
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
      const holdsKit = ({ moduleIds }: (typeof chunks)[number]) => moduleIds.some((id) => id.includes(KIT))
      if (!chunks.some(holdsKit)) this.error(`Nothing in the build comes from ${KIT}.`)
      for (const chunk of chunks) {
        if (holdsKit(chunk) || chunk.moduleIds.some((id) => MAY_USE_IT.test(id))) continue
        const kit = withImports(bundle, [chunk]).find(holdsKit)
        if (kit) this.error(`${chunk.fileName} loads the desktop kit, through ${kit.fileName}.`)
      }
    },
  }
}
