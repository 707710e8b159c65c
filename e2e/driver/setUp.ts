import type { TestProject } from 'vitest/node'
import { buildSite, siteIn } from '../../simulator/server/buildSite'
import type { SiteFolders } from '../../simulator/server/builtSite'

declare module 'vitest' {
  interface ProvidedContext {
    siteFolders: SiteFolders
  }
}

export default async function setUp(project: TestProject) {
  // If `npm test` has started the journeys, it has already built the site, and passes its folder.
  const { JOURNEYS_SITE } = process.env
  project.provide('siteFolders', JOURNEYS_SITE ? siteIn(JOURNEYS_SITE) : await buildSite())
}
