import { readFile } from 'node:fs/promises'
import type { AddressInfo } from 'node:net'
import { normalizePath, type Plugin, type RunnableDevEnvironment, type ViteDevServer } from 'vite'
import { fromRoot } from '../../build/paths.ts'
import { gatewayOfHost } from '../gateways/hosts.ts'
import { requestedPageName, PHONE_PAGE, simulatorPageNames, withShell } from './pages.ts'
import { prepareFirstStart } from './prepareFirstStart.ts'
import type { Middleware } from './serveBackend.ts'

/**
 * Loads the backend with Vite's module runner. This is necessary because the services use aliases and glob
 * imports, which only Vite understands.
 */
async function loadBackend(server: ViteDevServer) {
  const { runner } = server.environments.ssr as RunnableDevEnvironment
  const file = fromRoot('simulator/server/developmentBackend.ts')
  return (await runner.import<{ default: Middleware }>(file)).default
}

/**
 * Returns the HTML of a simulator page. These pages are outside Vite's root folder, so their files are
 * addressed by their full path on the disk.
 */
async function simulatorPage(server: ViteDevServer, name: string) {
  const folder = normalizePath(fromRoot(`simulator/${name}`)).replace(/^\//, '')
  const html = await readFile(fromRoot(`simulator/${name}/index.html`), 'utf8')
  return server.transformIndexHtml(`/${name}/index.html`, html.replaceAll('="./', `="/@fs/${folder}/`))
}

/**
 * The Vite plugin that runs the simulator in development. It serves the phone and the gateways on the port of
 * the development server, and adds the bridge to every page.
 */
export function simulator(): Plugin {
  return {
    name: 'simulator',
    apply: (_, { command, isPreview }) => command === 'serve' && !isPreview,

    // Switches off the CORS headers of Vite, because the gateways send their own.
    config: () => ({ server: { cors: false, fs: { allow: [fromRoot('.')] } } }),

    configureServer(server) {
      server.watcher.add(fromRoot('simulator'))
      server.printUrls = () => {
        // Loads the backend in advance, because the phone's first request would otherwise wait for seconds.
        // An error is ignored here. That first request will report it.
        const backend = loadBackend(server).catch(() => undefined)
        void prepareFirstStart(server, backend).then(() =>
          server.config.logger.info(`  Open the phone: ${server.resolvedUrls?.local[0]}`),
        )
      }

      server.middlewares.use((request, response, next) => {
        const path = request.url?.split('?')[0] ?? ''
        const page = requestedPageName(path)
        if (gatewayOfHost(request.headers.host ?? '') || path.startsWith('/controls/')) {
          loadBackend(server).then((serve) => serve(request, response, next), next)
        } else if (page && simulatorPageNames().includes(page)) {
          simulatorPage(server, page).then(
            (html) => response.setHeader('Content-Type', 'text/html').end(html),
            next,
          )
        } else next()
      })
    },

    transformIndexHtml(html, { path, server }) {
      const { port } = server?.httpServer?.address() as AddressInfo
      return requestedPageName(path) === PHONE_PAGE ? html : withShell(html, port)
    },
  }
}
