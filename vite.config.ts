import { existsSync, readdirSync } from 'node:fs'
import { defineConfig } from 'vite'
import { chunkOutput } from './build/chunks.ts'
import { desktopKitApart } from './build/desktopKitApart.ts'
import { aliases, fromRoot } from './build/paths.ts'
import { classicScripts, componentPlugins } from './build/plugins.ts'
import { staleGroups } from './build/staleGroups.ts'
import { startUpSize } from './build/startUpSize.ts'
import { simulator } from './simulator/server/plugin.ts'
import { servedTypes } from './simulator/server/servedTypes.mjs'

/** A module is a folder of src/ with an entry page. */
const entryPages = readdirSync(fromRoot('src'))
  .map((name) => fromRoot(`src/${name}/index.html`))
  .filter(existsSync)

const partsOf = (kit: string, style: string) =>
  readdirSync(fromRoot(`node_modules/${kit}`))
    .map((part) => `${kit}/${part}/style/${style}`)
    .filter((file) => existsSync(fromRoot(`node_modules/${file}.mjs`)))

/** Imported automatically, so the scan misses them, and each one found later would reload every open page. */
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
    // Without it the legacy plugin aims styles at a Chrome, and the prefixes that iPhones need are thrown away.
    cssTarget: ['chrome73', 'ios12.2'],
    // Most of our libraries ask that their notices go along.
    license: { fileName: 'licenses.md' },
    // The stream player is that large, and only a page with a stream fetches it.
    chunkSizeWarningLimit: 700,
    reportCompressedSize: false,
    // Classic scripts have no use for it.
    modulePreload: false,
    rolldownOptions: {
      input: entryPages,
      // A group holds lazy pages beside each other, on purpose.
      checks: { pluginTimings: false, ineffectiveDynamicImport: false },
      output: chunkOutput,
    },
  },
})
