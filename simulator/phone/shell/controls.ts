import type { LoginInfo } from '@/common/types/user'
import type { organs, Person, Unit } from '../../data/people'
import type { ReceivedRequest } from '../../gateways/backend'
import type { Fault } from '../../gateways/faults'

export interface Directory {
  units: Unit[]
  organs: typeof organs
  people: Person[]
}

export type ListedRequest = Pick<ReceivedRequest, 'gateway' | 'method' | 'path'> & { id: number }

async function ask<Answer = null>(path: string, body?: object) {
  const response = await fetch(`/controls/${path}`, body && { method: 'POST', body: JSON.stringify(body) })
  if (!response.ok) throw new Error(`The simulated backend answered ${response.status} to ${path}.`)
  return (await response.json()) as Answer
}

/** The simulated backend, as far as the phone and its side panel reach into it. */
export const controls = {
  directory: () => ask<Directory>('directory'),
  loginInfo: (identityId: string) => ask<LoginInfo | null>(`loginInfo/${encodeURIComponent(identityId)}`),
  requests: () => ask<ListedRequest[]>('requests'),
  reset: () => ask('reset', {}),
  expireTokens: () => ask('expireTokens', {}),
  failNext: (fault: Fault) => ask('failNext', fault),
  setOnline: (isOnline: boolean) => ask('network', { isOnline }),
}
