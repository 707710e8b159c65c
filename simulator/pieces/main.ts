// One sample page for each shared piece. To add one, put `<Name>Page.vue` into samples/, which opens at
// /pieces/<name>, and give it a line in phone/home/entries/developers.ts.
import '@/common/webview'
import type { Component } from 'vue'
import { notFoundRoute } from '@/smallModules/routes'
import { startModule } from '@/smallModules/start'

const pages = import.meta.glob<Component>('./samples/*Page.vue', { import: 'default' })

/** The router ignores the case of a path. */
const routes = Object.entries(pages).map(([file, component]) => ({
  path: file.replace(/^\.\/samples|Page\.vue$/g, ''),
  component,
}))

startModule({ localKey: 'pieces', routes: [...routes, notFoundRoute], publicRoutes: [], themed: true })
