import type { LocationQuery } from 'vue-router'
import type { ObjectParam } from '../core/types'

/**
 * Converts the query of a route to page parameters, which are texts. If a key appears twice, its first value
 * is used.
 */
export const queryParams = (query: LocationQuery): ObjectParam =>
  Object.fromEntries(Object.entries(query).map(([key, value]) => [key, [value].flat()[0] ?? '']))
