// Each gateway has a host name of its own, so that a request to the wrong one fails.

/** The gateways that belong to no unit. "foreign" is not ours at all. */
export const sharedGateways = ['registry', 'message', 'personal', 'help', 'foreign'] as const

/** "business" is the first company's. */
export type UnitGateway = 'business' | `unit${number}`
export type GatewayName = (typeof sharedGateways)[number] | UnitGateway

export const isUnitGateway = (name: string): name is UnitGateway => /^(business|unit\d+)$/.test(name)

export const gatewayUrl = (name: GatewayName, port: number | string) => `http://${name}.localhost:${port}`

export function gatewayOfHost(host: string): GatewayName | undefined {
  const [, name = ''] = /^(\w+)\.localhost(?::\d+)?$/.exec(host) ?? []
  return isUnitGateway(name) ? name : sharedGateways.find((shared) => shared === name)
}
