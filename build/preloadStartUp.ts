import type { Plugin, Rolldown } from 'vite'
import { withImports } from './withImports.ts'

/**
 * The page with which a module nearly always opens. Its files are preloaded together with the module. Other
 * pages of the module also become faster, because they need most of the same files.
 */
const usualFirstPages: Record<string, string> = {
  'memorandum/index.html': 'memorandum/calendar/DayCalendar.vue',
}

function usualFirstPage(bundle: Rolldown.OutputBundle, entryPath: string) {
  const page = Object.entries(usualFirstPages).find(([entry]) => entryPath.endsWith(entry))?.[1]
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  return page ? chunks.filter(({ moduleIds }) => moduleIds.some((id) => id.endsWith(page))) : []
}

/**
 * Adds preload links to the entry page for all files that it needs at its start. The browser then loads these
 * files at the same time. Otherwise, the loader of classic scripts would only find the imports of a file
 * after that file has loaded.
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
