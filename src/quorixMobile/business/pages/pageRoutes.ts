import type { RouteComponent, RouteLocation, RouteRecordRaw } from 'vue-router'

/** The path's segments are the page's properties. The token in the last one is never read. */
const props = ({ params: { token, ...segments } }: RouteLocation) => segments

export const pageRoutes = (
  component: () => Promise<RouteComponent>,
  paths: string[],
  index?: number,
): RouteRecordRaw[] => paths.map((path) => ({ path, component, props, meta: { index } }))
