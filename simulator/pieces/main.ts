// Sample pages for components and functions that are shared in the project. To add a page, create
// `<Name>Page.vue` in samples/. The page opens at /pieces/<name>. Also add an entry for it to
// phone/home/entries/developers.ts.
import '@/common/webview'
import type { Component } from 'vue'
import { notFoundRoute } from '@/smallModules/routes'
import { startModule } from '@/smallModules/start'

const pages = import.meta.glob<Component>('./samples/*Page.vue', { import: 'default' })

/**
 * These paths start with a capital letter, like the file names. "/pieces/tree" still opens "/Tree", because
 * the router ignores the case.
 */
const routes = Object.entries(pages).map(([file, component]) => ({
  path: file.replace(/^\.\/samples|Page\.vue$/g, ''),
  component,
}))

startModule({ localKey: 'pieces', routes: [...routes, notFoundRoute], publicRoutes: [], themed: true })
