import type { Plugin, Rolldown } from 'vite'
import { withImports } from './withImports.ts'

/**
 * For a module that nearly always opens with the same page: that page. The module's other pages need most of
 * the same files.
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
 * Adds preload links for all files of the start-up to the entry page, so that the browser loads them at the
 * same time. Otherwise, the loader of classic scripts would only find the imports of a file after that file
 * has loaded.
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
