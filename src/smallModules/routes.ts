import type { RouteComponent, RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/common/queryProps'
import type { DevSignIn } from './development/devSignIn'

export { json, queryProps }

export const notFoundRoute: RouteRecordRaw = {
  path: '/404',
  name: '404',
  component: () => import('./pages/NotFoundPage.vue'),
}

export const welcomeRoute: RouteRecordRaw = {
  path: '/mobile',
  name: 'Mobile',
  component: () => import('./pages/WelcomePage.vue'),
}

/**
 * Returns the routes for "/". In development, "/" opens a sign-in page for developers. In a release, it opens
 * the page "not found". This is no problem, because the shell never opens "/".
 * If `signIn` is omitted, the developer is signed in as the user from `VITE_DEV_PROFILE`.
 */
export function devSignInRoutes(signIn?: DevSignIn, { showHeader = true } = {}): RouteRecordRaw[] {
  if (!import.meta.env.DEV) return [{ path: '/', redirect: '/404' }]
  const component = () => import('./development/DevSignInPage.vue')
  return [
    { path: '/', redirect: '/login' },
    { path: '/login', name: 'login', component, props: { signIn, showHeader } },
  ]
}

/**
 * Creates the route of a screen. `parameters` are the query parameters that the screen gets as properties.
 */
export const page = (
  path: string,
  name: string,
  component: RouteComponent | (() => Promise<RouteComponent>),
  parameters: Parameters<typeof queryProps> = [],
): RouteRecordRaw => ({ path, name, component, props: queryProps(...parameters) })
