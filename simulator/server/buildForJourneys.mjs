// Builds the site that the journeys find in SITE_FOLDER.
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'

/** @type {{ module: typeof import('./buildSite') }} */
const { module } = await runnerImport(fileURLToPath(new URL('buildSite.ts', import.meta.url)))
const folder = process.env.SITE_FOLDER
if (!folder) throw new Error('SITE_FOLDER names no folder to build into.')
await module.buildSiteIn(folder)
