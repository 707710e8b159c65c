import type { LoginInfo } from '@/common/types/user'
import type { ReceivedRequest } from '../../gateways/backend'
import type { Fault } from '../../gateways/faults'
import type { Organ, Person } from '../../world/types'

/** The organisations of a unit, with the top organisation first, and the unit's members. */
export interface Directory {
  organs: Organ[]
  people: Person[]
}

export type ListedRequest = Pick<ReceivedRequest, 'gateway' | 'method' | 'path'> & { id: number }

const pathOf = (...segments: string[]) => segments.map(encodeURIComponent).join('/')

async function request<Answer = null>(path: string, body?: object) {
  const response = await fetch(`/controls/${path}`, body && { method: 'POST', body: JSON.stringify(body) })
  if (!response.ok) throw new Error(`The simulated backend answered ${response.status} to ${path}.`)
  return (await response.json()) as Answer
}

/** The functions with which the phone and its side panel read and control the simulated backend. */
export const controls = {
  directory: (enterpriseId?: string) =>
    request<Directory>(enterpriseId ? pathOf('directory', enterpriseId) : 'directory'),
  /** Returns all identities of everybody who has an account. */
  accountHolders: () => request<Person[]>('accountHolders'),
  loginInfo: (identityId: string) => request<LoginInfo | null>(pathOf('loginInfo', identityId)),
  /**
   * Returns the login data of the same user in another unit. Null if the user is neither a member nor a guest
   * of that unit.
   */
  loginInfoIn: (identityId: string, enterpriseId: string) =>
    request<LoginInfo | null>(pathOf('loginInfo', identityId, enterpriseId)),
  /**
   * Returns the login data of the same user in another unit, like `loginInfoIn`. If the user is neither a
   * member nor a guest of this unit yet, the user becomes a guest.
   */
  enter: (identityId: string, enterpriseId: string) =>
    request<LoginInfo | null>(pathOf('enter', identityId, enterpriseId), {}),
  requests: () => request<ListedRequest[]>('requests'),
  reset: () => request('reset', {}),
  expireTokens: () => request('expireTokens', {}),
  failNext: (fault: Fault) => request('failNext', fault),
  setOnline: (isOnline: boolean) => request('network', { isOnline }),
}
