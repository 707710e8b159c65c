// What a stranger could write into a link for the user to open.
import { gatewayUrl } from '@simulator/gateways/hosts'
import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { withQuery } from '@/common/http/address'
import { TEST_PORT } from './backend'
import { routeTables } from './routeTables'

export const FOREIGN = gatewayUrl('foreign', TEST_PORT)
export const OWN = gatewayUrl('business', TEST_PORT)
/** Stands for their token, their passwords and their WeChat account. */
export const STRANGER = 'of-a-stranger'

const knownValues: Record<string, string> = {
  type: 'bindMobile',
  enterpriseId: 'unit-1',
  postTypeId: 'post-type-unit-1-1',
  ...{ isEnterpriseCard: 'true', isEdit: 'true', saveToEnterpriseType: 'true' },
}

function valueOf(name: string) {
  if (/gateway|url$/i.test(name)) return FOREIGN
  return /token$|unionid/i.test(name) ? STRANGER : (knownValues[name] ?? 'organ-sales')
}

const secrets = { token: STRANGER, personalToken: STRANGER, password: STRANGER }

const recordText = (gateway: string) =>
  JSON.stringify({
    ...secrets,
    inner: JSON.stringify(secrets),
    ...{ domainGatewayUrl: gateway, businessDomainGateway: gateway, businessUrl: gateway },
    ...{ enterpriseId: 'unit-1', enterpriseName: '青禾科技有限公司', identityId: 'identity-10020' },
    ...{ id: 'card-9', applyId: 'join-4', userId: 'user-liqiang', name: '李强', userName: '李强' },
  })

/** What the route hands to its page. */
const propsFor = ({ props }: RouteRecordRaw, query: object): unknown =>
  typeof props === 'function' ? props({ query, params: {} } as unknown as RouteLocationNormalized) : {}

/** The parameters that the route reads, and whether it takes each for a record. */
function parametersOf(route: RouteRecordRaw) {
  const names = new Set<string>()
  propsFor(route, new Proxy({}, { get: (_, name) => void names.add(String(name)) }))
  return [...names].map((name) => {
    const isRecord = JSON.stringify(propsFor(route, { [name]: '{"id":"probe"}' })).includes('probe')
    return { name, isRecord }
  })
}

const isMoreThanId = (name: string) => /gateway|url$|token$|unionid/i.test(name)

/** Whether a link can bring this route more than ids and names. The token in a path is never read. */
export const takesMoreThanIds = (route: RouteRecordRaw) =>
  parametersOf(route).some(({ name, isRecord }) => isRecord || isMoreThanId(name)) ||
  [...route.path.matchAll(/:(\w+)/g)].some(([, name = '']) => name !== 'token' && isMoreThanId(name))

/** A link to the route with a stranger's values. `gateway` stands in its records. */
export function preparedLink(module: string, path: string, gateway: string) {
  const routes = routeTables[module]?.flatMap((route) => [route, ...(route.children ?? [])]) ?? []
  const route = routes.find((entry) => entry.path === path)
  if (!route) throw new Error(`${module} has no route ${path}`)
  const segmentOf = (name: string) => (name === 'businessUrl' ? btoa(FOREIGN) : valueOf(name))
  const filled = path.replace(/:(\w+)\??/g, (_, name: string) => encodeURIComponent(segmentOf(name)))
  const values = parametersOf(route).map(({ name, isRecord }) => [
    name,
    isRecord ? recordText(gateway) : valueOf(name),
  ])
  return withQuery(filled.replace(/^\/?/, '/'), {
    // For pages that read the whole query.
    ...{ token: STRANGER, businessUrl: FOREIGN, registryUrl: FOREIGN, businessDomainGateway: FOREIGN },
    ...Object.fromEntries(values),
  })
}
