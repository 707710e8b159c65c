// Changes single records of a style page. The records in models are not reactive, so these functions are
// needed to render a record again after one of its fields has changed.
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
