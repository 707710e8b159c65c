import type { RouteComponent, RouteLocation, RouteRecordRaw } from 'vue-router'

/** The segments of the path become the properties of the page, except the token, which is ignored. */
const props = ({ params: { token, ...segments } }: RouteLocation) => segments

/**
 * Returns one route for each path. All of them open the same page. `depth` is the page's level in the app: a
 * page that opens from another one has a higher number.
 */
export const pageRoutes = (
  component: () => Promise<RouteComponent>,
  paths: string[],
  depth?: number,
): RouteRecordRaw[] => paths.map((path) => ({ path, component, props, meta: { index: depth } }))
