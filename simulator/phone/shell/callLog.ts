import { shallowRef } from 'vue'

export interface LoggedCall {
  id: number
  /** The handler's name, or the custom key. */
  name: string
  /** Parsed, when it was sent as JSON text. */
  payload: unknown
}

const KEPT_CALLS = 500

/** What the pages have asked of the shell, oldest first, as they sent it. Show it only `withoutSecrets`. */
export const calls = shallowRef<LoggedCall[]>([])

let lastId = 0

export function logCall(name: string, payload: unknown) {
  calls.value = [...calls.value.slice(1 - KEPT_CALLS), { id: ++lastId, name, payload }]
}
