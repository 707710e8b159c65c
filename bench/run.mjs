// The simulated backend uses aliases and glob imports, which only Vite's own runner understands.
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'
import { servedTypes } from '../simulator/server/servedTypes.mjs'

const beside = (path) => fileURLToPath(new URL(path, import.meta.url))

await runnerImport(beside('main.ts'), {
  plugins: [servedTypes()],
  resolve: { alias: { '@': beside('../src'), '@simulator': beside('../simulator') } },
})
