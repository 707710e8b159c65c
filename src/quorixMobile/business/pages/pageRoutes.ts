import type { RouteComponent, RouteLocation, RouteRecordRaw } from 'vue-router'

/** The segments of the path become the properties of the page, except the token, which is ignored. */
const props = ({ params: { token, ...segments } }: RouteLocation) => segments

/** Returns one route for each path. All of them open the same page. */
export const pageRoutes = (component: () => Promise<RouteComponent>, paths: string[]): RouteRecordRaw[] =>
  paths.map((path) => ({ path, component, props }))
