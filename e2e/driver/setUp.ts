import type { TestProject } from 'vitest/node'
import { buildTemporarySite, siteIn } from '../../simulator/server/buildSite'
import type { SiteFolders } from '../../simulator/server/builtSite'

declare module 'vitest' {
  interface ProvidedContext {
    siteFolders: SiteFolders
  }
}

export default async function setUp(project: TestProject) {
  // `npm test` builds the site itself, and passes its folder in `JOURNEYS_SITE`. If the journeys are started
  // alone, the site is built here.
  const { JOURNEYS_SITE } = process.env
  project.provide('siteFolders', JOURNEYS_SITE ? siteIn(JOURNEYS_SITE) : await buildTemporarySite())
}
