/** Each gateway has a host name of its own, so that a request to the wrong one fails. "foreign" is not ours. */
export const gatewayNames = [
  'registry',
  'business',
  'message',
  'personal',
  'help',
  'unit2',
  'foreign',
] as const
export type GatewayName = (typeof gatewayNames)[number]

export const gatewayUrl = (name: GatewayName, port: number | string) => `http://${name}.localhost:${port}`

export const gatewayOfHost = (host: string) =>
  gatewayNames.find((name) => host.split(':')[0] === `${name}.localhost`)
