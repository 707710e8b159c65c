import { existsSync, readdirSync } from 'node:fs'
import { defineConfig } from 'vite'
import { chunkOutput } from './build/chunks.ts'
import { aliases, fromRoot } from './build/paths.ts'
import { classicScripts, componentPlugins } from './build/plugins.ts'
import { startUpSize } from './build/startUpSize.ts'
import { simulator } from './simulator/server/plugin.ts'

/** A module is a folder of src/ with an entry page. */
const entryPages = readdirSync(fromRoot('src'))
  .map((name) => fromRoot(`src/${name}/index.html`))
  .filter(existsSync)

/** Imported automatically, so the scan misses them, and each one found later would reload every open page. */
const kitStyles = readdirSync(fromRoot('node_modules/vant/es'))
  .map((part) => `vant/es/${part}/style/index`)
  .filter((style) => existsSync(fromRoot(`node_modules/${style}.mjs`)))

export default defineConfig({
  root: fromRoot('src'),
  envDir: fromRoot('.'),
  cacheDir: fromRoot('node_modules/.vite'),
  base: './',
  appType: 'mpa',
  resolve: { alias: aliases },
  plugins: [componentPlugins(), classicScripts(), startUpSize(), simulator()],
  optimizeDeps: { include: ['vant', 'vant/es', ...kitStyles] },
  server: { port: Number(process.env.PORT ?? 5173) },
  build: {
    outDir: fromRoot('dist'),
    emptyOutDir: true,
    // The stream player is that large, and only a page with a stream fetches it.
    chunkSizeWarningLimit: 700,
    reportCompressedSize: false,
    // Classic scripts have no use for it.
    modulePreload: false,
    rolldownOptions: {
      input: entryPages,
      checks: { pluginTimings: false },
      output: chunkOutput,
    },
  },
})
