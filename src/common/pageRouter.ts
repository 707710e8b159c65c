import { createRouter, createWebHashHistory, parseQuery, type RouterOptions } from 'vue-router'
import { withoutSecretFields } from './withoutSecretFields'

/**
 * Reads the query of a page's address, without tokens and passwords. Anyone can write a link, so a link must
 * not decide whose token the page uses.
 */
const readQuery: typeof parseQuery = (search) =>
  Object.fromEntries(
    Object.entries(parseQuery(search))
      .filter(([name]) => !/token$/i.test(name))
      .map(([name, value]) => [
        // Some mail programs write "&amp;" instead of "&" into an address. Then the name of a parameter
        // begins with "amp;".
        name.replace(/^amp;/, ''),
        Array.isArray(value) ? value.map(withoutSecretFields) : withoutSecretFields(value),
      ]),
  )

/**
 * Creates the router of a module. All modules use it, because it removes tokens and passwords from the query.
 */
export const createPageRouter = (routes: RouterOptions['routes'], options?: Partial<RouterOptions>) =>
  createRouter({ history: createWebHashHistory(), parseQuery: readQuery, routes, ...options })
