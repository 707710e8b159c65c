// Builds the site for the end-to-end tests, in the folder that the environment variable JOURNEYS_SITE names.
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'

/** @type {{ module: typeof import('./buildSite') }} */
const { module } = await runnerImport(fileURLToPath(new URL('buildSite.ts', import.meta.url)))
const folder = process.env.JOURNEYS_SITE
if (!folder) throw new Error('JOURNEYS_SITE names no folder to build into.')
await module.buildSiteIn(folder)
