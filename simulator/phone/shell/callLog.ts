import { shallowRef } from 'vue'

export interface LoggedCall {
  id: number
  /**
   * The name of the called function. For calls of `myNativeCustomKey`, this is the `type` in their payload.
   */
  name: string
  /** The data of the call. JSON text has already been parsed. */
  payload: unknown
}

const KEPT_CALLS = 500

/**
 * The latest calls from pages to the native app, oldest first. They may contain secrets, so only display them
 * after calling `withoutSecrets`.
 */
export const calls = shallowRef<LoggedCall[]>([])

let lastId = 0

export function logCall(name: string, payload: unknown): void {
  calls.value = [...calls.value.slice(1 - KEPT_CALLS), { id: ++lastId, name, payload }]
}
