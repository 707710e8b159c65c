import type { Plugin, Rolldown } from 'vite'
import { withImports } from './withImports.ts'

/** The page on which a module nearly always opens. Its other pages need most of the same files. */
const usualFirstPages: Record<string, string> = {
  'memorandum/index.html': 'memorandum/calendar/DayCalendar.vue',
}

function usualFirstPage(bundle: Rolldown.OutputBundle, entryPath: string) {
  const page = Object.entries(usualFirstPages).find(([entry]) => entryPath.endsWith(entry))?.[1]
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  return page ? chunks.filter(({ moduleIds }) => moduleIds.some((id) => id.endsWith(page))) : []
}

/**
 * The loader of classic scripts learns of a file only when the one that imports it has come. Named in the entry
 * page, all files of the start-up are read side by side.
 */
export const preloadStartUp = (): Plugin => ({
  name: 'preload-start-up',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler: (_html, { bundle, chunk, path }) =>
      bundle &&
      chunk &&
      withImports(bundle, [chunk, ...usualFirstPage(bundle, path)]).map(({ fileName }) => ({
        tag: 'link',
        attrs: { rel: 'preload', as: 'script', href: `../${fileName}` },
        injectTo: 'head',
      })),
  },
})
