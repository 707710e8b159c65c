import type { Plugin } from 'vite'
import { withImports } from './withImports.ts'

/**
 * The loader of classic scripts learns of a file only when the one that imports it has come. Named in the entry
 * page, all files of the start-up are read side by side.
 */
export const preloadStartUp = (): Plugin => ({
  name: 'preload-start-up',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler: (_html, { bundle, chunk }) =>
      bundle &&
      chunk &&
      withImports(bundle, [chunk]).map(({ fileName }) => ({
        tag: 'link',
        attrs: { rel: 'preload', as: 'script', href: `../${fileName}` },
        injectTo: 'head',
      })),
  },
})
