import type { RouteLocationNormalized } from 'vue-router'
import { isRecord, readJson } from './json'

/** Marks a parameter of `queryProps` that may contain the JSON text of a record, or of a list of records. */
export const json = (name: string): { name: string } => ({ name })

const holdsRecord = (text: string) => [readJson(text)].flat().some(isRecord)

/**
 * Creates the `props` function of a route. It passes the named query parameters to the page as texts. A
 * missing parameter becomes an empty text.
 * If a link may pass a whole record in a parameter, mark this parameter with `json`. Otherwise the page gets
 * an empty text instead of the record. The marks show which pages accept records from a link.
 */
export const queryProps =
  (
    ...parameters: (string | ReturnType<typeof json>)[]
  ): ((route: RouteLocationNormalized) => Record<string, string>) =>
  ({ query }: RouteLocationNormalized) =>
    Object.fromEntries(
      parameters.map((parameter) => {
        const name = typeof parameter === 'string' ? parameter : parameter.name
        const text = [query[name]].flat()[0] ?? ''
        return [name, parameter === name && holdsRecord(text) ? '' : text]
      }),
    )
