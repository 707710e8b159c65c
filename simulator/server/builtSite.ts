import { readFile } from 'node:fs/promises'
import { createServer, type RequestListener, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { getMimeType } from 'hono/utils/mime'
import { build } from 'vite'
import { aliases, fromRoot } from '../../build/paths'
import { componentPlugins } from '../../build/plugins'
import type { Backend } from '../gateways/backend'
import { pageAt, PHONE_PAGE, simulatorPages, withShell } from './pages'
import { serveBackend } from './serveBackend'

/** Apart from dist/, which ships. */
const BUILT_PAGES = fromRoot('node_modules/.tmp/simulator')

export const buildSimulatorPages = () =>
  build({
    configFile: false,
    root: fromRoot('simulator'),
    base: '/simulator/',
    logLevel: 'error',
    resolve: { alias: aliases },
    plugins: componentPlugins(),
    build: {
      outDir: BUILT_PAGES,
      emptyOutDir: true,
      reportCompressedSize: false,
      rolldownOptions: { input: simulatorPages().map((name) => fromRoot(`simulator/${name}/index.html`)) },
    },
  })

function fileAt(path: string) {
  const page = pageAt(path)
  if (page) return `${simulatorPages().includes(page) ? BUILT_PAGES : fromRoot('dist')}/${page}/index.html`
  return path.startsWith('/simulator/')
    ? BUILT_PAGES + path.slice('/simulator'.length)
    : fromRoot(`dist${path}`)
}

async function serveFile(path: string, port: number, response: ServerResponse) {
  const file = fileAt(path)
  const content = await readFile(file).catch(() => undefined)
  if (!content) return void response.writeHead(404).end('Not found')
  const needsShell = file.endsWith('.html') && pageAt(path) !== PHONE_PAGE
  response.setHeader('Content-Type', getMimeType(file) ?? 'application/octet-stream')
  response.end(needsShell ? withShell(content.toString(), port) : content)
}

/** With `JITTER_MS` set, files and answers arrive in a random order, which shows a journey that counts on luck. */
function withJitter(listener: RequestListener): RequestListener {
  const longest = Number(process.env.JITTER_MS ?? 0)
  if (!longest) return listener
  return (request, response) => setTimeout(listener, Math.random() ** 3 * longest, request, response)
}

/** Serves dist/, the built pages of the simulator and the backend on a free port. */
export async function serveBuiltSite(backend: Backend) {
  const serveGateways = serveBackend(backend)
  const server = createServer(
    withJitter((request, response) =>
      serveGateways(request, response, () => {
        // Parsing resolves every "..", so that a path stays inside its folder.
        const { pathname } = new URL(request.url ?? '', 'http://localhost')
        void serveFile(pathname, port, response)
      }),
    ),
  )
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  const { port } = server.address() as AddressInfo

  return {
    port,
    url: `http://localhost:${port}`,
    close: () => void server.close().closeAllConnections(),
  }
}
