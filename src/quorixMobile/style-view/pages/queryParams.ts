import type { LocationQuery } from 'vue-router'
import type { ObjectParam } from '../core/types'

/** Page parameters are texts: of a key that stands twice the first value counts. */
export const queryParams = (query: LocationQuery): ObjectParam =>
  Object.fromEntries(Object.entries(query).map(([key, value]) => [key, [value].flat()[0] ?? '']))
