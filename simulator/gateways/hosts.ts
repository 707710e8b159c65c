// Each gateway has its own host name, so that a request to the wrong gateway fails.

/** The gateways that do not belong to a unit. "foreign" is a server outside the platform. */
export const sharedGateways = ['registry', 'message', 'personal', 'help', 'foreign'] as const

/** The gateways of the units. "business" is the gateway of the first company. */
export type UnitGateway = 'business' | `unit${number}`
export type GatewayName = (typeof sharedGateways)[number] | UnitGateway

export const isUnitGateway = (name: string): name is UnitGateway => /^(business|unit\d+)$/.test(name)

export const gatewayUrl = (name: GatewayName, port: number | string): string =>
  `http://${name}.localhost:${port}`

export function gatewayOfHost(host: string): GatewayName | undefined {
  const [, name = ''] = /^(\w+)\.localhost(?::\d+)?$/.exec(host) ?? []
  return isUnitGateway(name) ? name : sharedGateways.find((shared) => shared === name)
}
