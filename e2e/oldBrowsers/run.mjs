// Starts `main.ts` in Vite's module runner. Node alone cannot load the simulated backend, because its code
// uses aliases and glob imports.
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'
import { servedTypes } from '../../simulator/server/servedTypes.mjs'

const beside = (path) => fileURLToPath(new URL(path, import.meta.url))
const alias = { '@': beside('../../src'), '@simulator': beside('../../simulator') }

await runnerImport(beside('main.ts'), { plugins: [servedTypes()], resolve: { alias } })
