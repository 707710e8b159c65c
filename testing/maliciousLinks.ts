// Creates links that an attacker could send to a user. Tests open them to check that no page trusts their
// contents.
import { gatewayUrl } from '@simulator/gateways/hosts'
import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { withQuery } from '@/common/http/address'
import { TEST_PORT } from './backend'
import { routeTables } from './routeTables'

export const FOREIGN_GATEWAY = gatewayUrl('foreign', TEST_PORT)
export const OWN_GATEWAY = gatewayUrl('business', TEST_PORT)
/** The attacker's value for every token, password and WeChat account in these links. */
export const ATTACKER_VALUE = 'of-a-stranger'

const knownValues: Record<string, string> = {
  type: 'bindMobile',
  enterpriseId: 'unit-1',
  postTypeId: 'post-type-unit-1-1',
  ...{ isEnterpriseCard: 'true', isEdit: 'true', saveToEnterpriseType: 'true' },
}

function valueOf(name: string) {
  if (/gateway|url$/i.test(name)) return FOREIGN_GATEWAY
  return /token$|unionid/i.test(name) ? ATTACKER_VALUE : (knownValues[name] ?? 'organ-sales')
}

const secrets = { token: ATTACKER_VALUE, personalToken: ATTACKER_VALUE, password: ATTACKER_VALUE }

const recordText = (gateway: string) =>
  JSON.stringify({
    ...secrets,
    inner: JSON.stringify(secrets),
    ...{ domainGatewayUrl: gateway, businessDomainGateway: gateway, businessUrl: gateway },
    ...{ enterpriseId: 'unit-1', enterpriseName: '青禾科技有限公司', identityId: 'identity-10020' },
    ...{ id: 'card-9', applyId: 'join-4', userId: 'user-liqiang', name: '李强', userName: '李强' },
  })

/** Returns the props that the route passes to its page for this query. */
const propsFor = ({ props }: RouteRecordRaw, query: object): unknown =>
  typeof props === 'function' ? props({ query, params: {} } as unknown as RouteLocationNormalized) : {}

/**
 * Returns the query parameters that the route reads. For each parameter, `isRecord` is true if the route
 * accepts a whole record (as JSON) as its value.
 */
function parametersOf(route: RouteRecordRaw) {
  const names = new Set<string>()
  propsFor(route, new Proxy({}, { get: (_, name) => void names.add(String(name)) }))
  return [...names].map((name) => {
    const isRecord = JSON.stringify(propsFor(route, { [name]: '{"id":"probe"}' })).includes('probe')
    return { name, isRecord }
  })
}

const isMoreThanId = (name: string) => /gateway|url$|token$|unionid/i.test(name)

/**
 * Returns true if a link to this route can contain more than ids and names, for example a gateway, a token or
 * a whole record. Ignores a token in the path, because no page reads it.
 */
export const takesMoreThanIds = (route: RouteRecordRaw) =>
  parametersOf(route).some(({ name, isRecord }) => isRecord || isMoreThanId(name)) ||
  [...route.path.matchAll(/:(\w+)/g)].some(([, name = '']) => name !== 'token' && isMoreThanId(name))

/**
 * Creates a link to the route, with the attacker's values in all parameters. If a parameter accepts a whole
 * record, this record contains `gatewayInRecords` as the address of the unit's server.
 */
export function createMaliciousLink(module: string, path: string, gatewayInRecords: string): string {
  const routes = routeTables[module]?.flatMap((route) => [route, ...(route.children ?? [])]) ?? []
  const route = routes.find((entry) => entry.path === path)
  if (!route) throw new Error(`${module} has no route ${path}`)
  const segmentOf = (name: string) => (name === 'businessUrl' ? btoa(FOREIGN_GATEWAY) : valueOf(name))
  const filled = path.replace(/:(\w+)\??/g, (_, name: string) => encodeURIComponent(segmentOf(name)))
  const values = parametersOf(route).map(({ name, isRecord }) => [
    name,
    isRecord ? recordText(gatewayInRecords) : valueOf(name),
  ])
  return withQuery(filled.replace(/^\/?/, '/'), {
    // Adds parameters for pages that read the whole query. `parametersOf` cannot find these parameters.
    ...{
      token: ATTACKER_VALUE,
      businessUrl: FOREIGN_GATEWAY,
      registryUrl: FOREIGN_GATEWAY,
      businessDomainGateway: FOREIGN_GATEWAY,
    },
    ...Object.fromEntries(values),
  })
}
