import type { ViteDevServer } from 'vite'
import { fromRoot } from '../../build/paths.ts'

/**
 * The first start puts the libraries together when the first page asks for them, which would stay white for so long. So
 * the phone's own code asks before anybody is told where it is. Later starts find them ready.
 */
export async function prepareLibraries({ environments, config }: ViteDevServer, backend: Promise<unknown>) {
  const { client } = environments
  const libraries = client.depsOptimizer
  if (!libraries || Object.keys(libraries.metadata.optimized).length) return
  config.logger.info('  Preparing the libraries. This takes a moment, and only the first time.')
  await client.warmupRequest(`/@fs/${fromRoot('simulator/phone/main.ts')}`)
  await libraries.scanProcessing
  for (const { processing } of Object.values(libraries.metadata.discovered)) await processing
  await backend
}
