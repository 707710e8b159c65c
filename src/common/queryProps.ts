import type { RouteLocationNormalized } from 'vue-router'
import { isRecord, readJson } from './json'

/** Names a parameter for `queryProps` whose value is the JSON text of a record, or of a list of records. */
export const json = (name: string) => ({ name })

const holdsRecord = (text: string) => [readJson(text)].flat().some(isRecord)

/**
 * Passes these parameters of the route's query to a page, as text properties. A missing parameter becomes an
 * empty text. So does a parameter that contains a record, unless it is named with `json`. This way the table
 * of routes shows which pages accept a whole record from a link.
 */
export const queryProps =
  (...parameters: (string | ReturnType<typeof json>)[]) =>
  ({ query }: RouteLocationNormalized) =>
    Object.fromEntries(
      parameters.map((parameter) => {
        const name = typeof parameter === 'string' ? parameter : parameter.name
        const text = [query[name]].flat()[0] ?? ''
        return [name, parameter === name && holdsRecord(text) ? '' : text]
      }),
    )
