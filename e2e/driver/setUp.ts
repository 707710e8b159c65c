import type { TestProject } from 'vitest/node'
import { buildSite } from '../../simulator/server/buildSite'
import type { SiteFolders } from '../../simulator/server/builtSite'

declare module 'vitest' {
  interface ProvidedContext {
    siteFolders: SiteFolders
  }
}

export default async function setUp(project: TestProject) {
  project.provide('siteFolders', await buildSite())
}
