import { existsSync, readdirSync } from 'node:fs'
import { defineConfig } from 'vite'
import { chunkOutput } from './build/chunks.ts'
import { desktopKitApart } from './build/desktopKitApart.ts'
import { aliases, fromRoot } from './build/paths.ts'
import { classicScripts, componentPlugins } from './build/plugins.ts'
import { sourceMaps } from './build/sourceMaps.ts'
import { staleGroups } from './build/staleGroups.ts'
import { startUpSize } from './build/startUpSize.ts'
import { simulator } from './simulator/server/plugin.ts'
import { servedTypes } from './simulator/server/servedTypes.mjs'

/** The entry pages of the modules. Every folder of `src/` that contains an `index.html` is a module. */
const entryPages = readdirSync(fromRoot('src'))
  .map((name) => fromRoot(`src/${name}/index.html`))
  .filter(existsSync)

const partsOf = (kit: string, style: string) =>
  readdirSync(fromRoot(`node_modules/${kit}`))
    .map((part) => `${kit}/${part}/style/${style}`)
    .filter((file) => existsSync(fromRoot(`node_modules/${file}.mjs`)))

/**
 * The parts of Vant and Element Plus that Vite bundles when the development server starts. Vite does not find
 * them in the code, because they are imported automatically. Without this list, Vite would only find a part
 * when a page needs it, and would then reload all open pages.
 */
const kitParts = [
  'vant',
  'vant/es',
  ...partsOf('vant/es', 'index'),
  'element-plus/es/components/*/index.mjs',
  ...partsOf('element-plus/es/components', 'css'),
  'element-plus/es/component.mjs',
  'element-plus/es/hooks/use-z-index/index.mjs',
  'element-plus/es/locale/lang/zh-cn.mjs',
  '@vue/compiler-dom',
]

export default defineConfig({
  root: fromRoot('src'),
  envDir: fromRoot('.'),
  cacheDir: fromRoot('node_modules/.vite'),
  base: './',
  appType: 'mpa',
  resolve: { alias: aliases },
  plugins: [
    componentPlugins(),
    classicScripts(),
    startUpSize(),
    desktopKitApart(),
    staleGroups(),
    sourceMaps(),
    simulator(),
    servedTypes(),
  ],
  optimizeDeps: {
    include: kitParts,
  },
  server: { port: Number(process.env.PORT ?? 5173) },
  build: {
    outDir: fromRoot('dist'),
    emptyOutDir: true,
    // Without this line, the legacy plugin compiles styles only for Chrome, and removes the prefixes that
    // iPhones need.
    cssTarget: ['chrome73', 'ios12.2'],
    // Most of the libraries that we use require that their licences are shipped with them.
    license: { fileName: 'licenses.md' },
    // Prevents a warning about the size of the video player. Its file is larger than Vite's default limit,
    // but only pages with a video stream load it.
    chunkSizeWarningLimit: 700,
    reportCompressedSize: false,
    // The build contains only classic scripts, which cannot be preloaded as modules.
    modulePreload: false,
    rolldownOptions: {
      input: entryPages,
      // Turns off Vite's warning about lazily loaded pages that share a chunk (a file of the build). The
      // groups in `build/chunks.ts` combine such pages on purpose.
      checks: { pluginTimings: false, ineffectiveDynamicImport: false },
      output: chunkOutput,
    },
  },
})
