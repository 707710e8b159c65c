// Records in models are raw. A read mark or a re-read goes into the very record that a widget handed over.
import { shallowReactive, toRaw } from 'vue'

/** The same record; whoever reads its keys through this is redrawn by `changeRecord`. */
export const liveRecord = <Row extends object>(record: Row): Row => shallowReactive(toRaw(record))

export function changeRecord(record: object, fields: object): void {
  Object.assign(liveRecord(record), fields)
}
