// The simulated backend uses aliases and glob imports, which only Vite's own runner understands.
import { runnerImport } from 'vite'
import { fileURLToPath } from 'node:url'

const beside = (path) => fileURLToPath(new URL(path, import.meta.url))

await runnerImport(beside('main.ts'), {
  resolve: { alias: { '@': beside('../src'), '@simulator': beside('../simulator') } },
})
