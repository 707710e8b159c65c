import { existsSync } from 'node:fs'
import { pathToFileURL } from 'node:url'
import { fromRoot } from '../build/paths'

export const OUTPUT = fromRoot('node_modules/.tmp/bench')

let product = `${OUTPUT}/product`

/** Takes another build of the product. Call it before a group is loaded, which may keep its addresses. */
export const useProduct = (folder: string) => void (product = folder)

const isOwnPage = (name: string) => existsSync(fromRoot(`bench/${name}/index.html`))

/** One of the benchmark's own pages, or a module of the product. */
export const pageUrl = (name: string, route = '') =>
  `${pathToFileURL(isOwnPage(name) ? `${OUTPUT}/${name}` : product).href}/${name}/index.html#${route}`

export const listUrl = (menuId: string) =>
  pageUrl('quorixMobile', `/nativeload/application/list/index/${menuId}`)
