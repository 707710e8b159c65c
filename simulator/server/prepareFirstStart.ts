import type { ViteDevServer } from 'vite'
import { fromRoot } from '../../build/paths.ts'

/**
 * Prepares the libraries before the address of the phone is printed. At the first start, Vite would otherwise
 * do this when the first page is opened, and the page would stay white for a long time. Later starts use the
 * prepared libraries.
 */
export async function prepareFirstStart(
  { environments, config }: ViteDevServer,
  backendLoading: Promise<unknown>,
): Promise<void> {
  const { client } = environments
  const libraries = client.depsOptimizer
  if (!libraries || Object.keys(libraries.metadata.optimized).length) return
  config.logger.info('  Preparing the libraries. This takes a moment, and only the first time.')
  await client.warmupRequest(`/@fs/${fromRoot('simulator/phone/main.ts')}`)
  await libraries.scanProcessing
  for (const { processing } of Object.values(libraries.metadata.discovered)) await processing
  await backendLoading
}
