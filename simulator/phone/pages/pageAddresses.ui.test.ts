import { routeTables } from '@testing/routeTables'
import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter, loadRouteLocation, type RouteRecordRaw } from 'vue-router'
import { pageAddresses } from './pageAddresses'

/**
 * Returns the name of the page at an address. A component without an explicit name has the name of its file.
 */
async function pageAt(routes: RouteRecordRaw[], address: string) {
  const { matched } = await loadRouteLocation(
    createRouter({ history: createMemoryHistory(), routes }).resolve(address),
  )
  const page = matched.at(-1)?.components?.default as { name?: string; __name?: string } | undefined
  return page?.name ?? page?.__name
}

test.each(Object.entries(routeTables))(
  'existing URLs still open the same pages as before (module %s)',
  async (module, routes) => {
    const addresses = Object.keys(pageAddresses[module]!)
    const found = await Promise.all(addresses.map((address) => pageAt(routes, address.replace(/:/g, 'any-'))))
    expect(Object.fromEntries(addresses.map((address, index) => [address, found[index]]))).toEqual(
      pageAddresses[module],
    )
  },
)
