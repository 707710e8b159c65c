import type { RouteLocationNormalized } from 'vue-router'
import { isRecord, readJson } from './json'

/** A parameter that holds the JSON text of a record or of a list of them. */
export const json = (name: string) => ({ name })

const holdsRecord = (text: string) => [readJson(text)].flat().some(isRecord)

/**
 * Hands a screen these parameters of the route's query as text properties; an absent one is empty. So is one that
 * holds a record and is not named with `json`: what an address may bring stands in the table of routes.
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
