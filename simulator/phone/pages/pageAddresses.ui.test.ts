import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter, loadRouteLocation, type RouteRecordRaw } from 'vue-router'
import { enterpriseModule } from '@/enterprise/module'
import { faceTrackModule } from '@/faceTrack/module'
import { mainModule } from '@/main/module'
import { routes as memorandumRoutes } from '@/memorandum/routes'
import { mobileModule } from '@/mobile/module'
import { mobileAttendanceModule } from '@/mobileAttendance/module'
import { routes as quorixRoutes } from '@/quorixMobile/routes'
import type { SmallModule } from '@/shell/module'
import { pageAddresses } from './pageAddresses'

const routesOf = ({ routes, publicRoutes }: SmallModule) => [...routes, ...publicRoutes]

const tables: Record<string, RouteRecordRaw[]> = {
  quorixMobile: quorixRoutes,
  main: routesOf(mainModule),
  enterprise: routesOf(enterpriseModule),
  mobile: routesOf(mobileModule),
  faceTrack: routesOf(faceTrackModule),
  mobileAttendance: routesOf(mobileAttendanceModule),
  memorandum: memorandumRoutes,
}

/** The page's name, from its file unless it has one. */
async function pageAt(routes: RouteRecordRaw[], address: string) {
  const { matched } = await loadRouteLocation(
    createRouter({ history: createMemoryHistory(), routes }).resolve(address),
  )
  const page = matched.at(-1)?.components?.default as { name?: string; __name?: string } | undefined
  return page?.name ?? page?.__name
}

test.each(Object.entries(tables))('every address of %s leads to its page', async (module, routes) => {
  const addresses = Object.keys(pageAddresses[module]!)
  const found = await Promise.all(addresses.map((address) => pageAt(routes, address.replace(/:/g, 'any-'))))
  expect(Object.fromEntries(addresses.map((address, index) => [address, found[index]]))).toEqual(
    pageAddresses[module],
  )
})
