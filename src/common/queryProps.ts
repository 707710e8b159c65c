import type { RouteLocationNormalized } from 'vue-router'
import { isRecord, readJson } from './json'

/** Marks a parameter of `queryProps` that may contain the JSON text of a record, or of a list of records. */
export const json = (name: string) => ({ name })

const holdsRecord = (text: string) => [readJson(text)].flat().some(isRecord)

/**
 * Creates the `props` function of a route. It passes the named parameters of the route's query to the page,
 * as texts. A missing parameter becomes an empty text. A parameter that contains a record becomes an empty
 * text, too, unless it is marked with `json`. So the table of routes shows which pages accept a whole record
 * from a link.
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
