import { existsSync } from 'node:fs'
import { pathToFileURL } from 'node:url'
import { fromRoot } from '../build/paths'

export const OUTPUT = fromRoot('node_modules/.tmp/bench')

let product = `${OUTPUT}/product`

/**
 * Sets the folder that contains the built product. Call this function before the files in `groups/` are
 * loaded, because they may call `pageUrl` while they load.
 */
export const useProduct = (folder: string) => void (product = folder)

const isOwnPage = (name: string) => existsSync(fromRoot(`bench/${name}/index.html`))

/** Returns the URL of one of the benchmark's own pages, or of a module of the product. */
export const pageUrl = (name: string, route = '') =>
  `${pathToFileURL(isOwnPage(name) ? `${OUTPUT}/${name}` : product).href}/${name}/index.html#${route}`

export const listUrl = (menuId: string) =>
  pageUrl('quorixMobile', `/nativeload/application/list/index/${menuId}`)
