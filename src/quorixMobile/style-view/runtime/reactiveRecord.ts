// Vue does not notice when a field of a record on a style page changes. Use these functions to change such a
// record and render it again.
import { shallowReactive, toRaw } from 'vue'

/**
 * Returns a reactive version of the same record. Components that read its fields are rendered again after
 * `changeRecord`.
 */
export const toReactiveRecord = <Row extends object>(record: Row): Row => shallowReactive(toRaw(record))

/**
 * Writes fields into a record, for example new values after a reload, and renders the components that show
 * them.
 */
export function changeRecord(record: object, fields: object): void {
  Object.assign(toReactiveRecord(record), fields)
}
