import type { RouteLocationNormalized } from 'vue-router'

/** Hands a screen these parameters of the route's query as text properties; an absent one is empty. */
export const queryProps =
  (...names: string[]) =>
  ({ query }: RouteLocationNormalized) =>
    Object.fromEntries(names.map((name) => [name, [query[name]].flat()[0] ?? '']))
