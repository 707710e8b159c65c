import { getMimeType } from 'hono/utils/mime'
import { readFile } from 'node:fs/promises'
import { createServer, type RequestListener, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Backend } from '../gateways/backend'
import { requestedPageName, PHONE_PAGE, simulatorPageNames, withShell } from './pages'
import { serveBackend } from './serveBackend'

/**
 * The folders in which `buildTemporarySite` has stored the product and, separately, the simulator's pages.
 */
export interface SiteFolders {
  product: string
  simulator: string
}

/**
 * If JITTER_MS is set, each file and each response is delayed by a random time of up to this many
 * milliseconds. They then arrive in a random order. This helps to find tests that depend on a certain order.
 */
const LONGEST_JITTER = Number(process.env.JITTER_MS ?? 0)

function fileAt(path: string, { product, simulator }: SiteFolders) {
  const page = requestedPageName(path)
  if (page) return `${simulatorPageNames().includes(page) ? simulator : product}/${page}/index.html`
  return path.startsWith('/simulator/') ? simulator + path.slice('/simulator'.length) : product + path
}

async function serveFile(path: string, folders: SiteFolders, port: number, response: ServerResponse) {
  const file = fileAt(path, folders)
  const content = await readFile(file).catch(() => undefined)
  if (!content) return void response.writeHead(404).end('Not found')
  const needsShell = file.endsWith('.html') && requestedPageName(path) !== PHONE_PAGE
  // The names of these files depend on their content, so browsers may cache them. A browser also compiles a
  // cached script only once.
  if (path.includes('/assets/') && !LONGEST_JITTER)
    response.setHeader('Cache-Control', 'max-age=86400, immutable')
  response.setHeader('Content-Type', getMimeType(file) ?? 'application/octet-stream')
  response.end(needsShell ? withShell(content.toString(), port) : content)
}

function withJitter(listener: RequestListener): RequestListener {
  if (!LONGEST_JITTER) return listener
  const arrive: RequestListener = (request, response) => {
    // If the page was closed during the delay, the body of the request is lost. The request is then ignored,
    // because a service would receive it without its data.
    const hasLostBody = request.destroyed && Number(request.headers['content-length']) > 0
    if (!hasLostBody) listener(request, response)
  }
  return (request, response) => setTimeout(arrive, Math.random() ** 3 * LONGEST_JITTER, request, response)
}

/** Serves the backend on a free port. If `folders` is given, also serves the built pages. */
export async function startBackendServer(backend: Backend, folders?: SiteFolders) {
  const serveGateways = serveBackend(backend)
  const server = createServer(
    withJitter((request, response) =>
      serveGateways(request, response, () => {
        if (!folders) return void response.writeHead(404).end('Not found')
        // `new URL` resolves every "..", so that a path cannot leave its folder.
        const { pathname } = new URL(request.url ?? '', 'http://localhost')
        void serveFile(pathname, folders, port, response)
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
