import type { Component } from 'vue'
import type { RouteRecordRaw } from 'vue-router'
import { globalComponents } from '@/quorixMobile/components'
import { embeds } from '@/quorixMobile/embeds'
import { startApp } from '@/quorixMobile/foundation/start'
import { routes } from '@/quorixMobile/routes'
import SampleChat from './SampleChat.vue'
import SampleWeekdays from './SampleWeekdays.vue'

/**
 * Starts the main module of the product, but shows a page of the gallery first. So the samples have the same
 * store, popups and routes as in the product.
 */
export const startGallery = (firstPage: Component, ...ownRoutes: RouteRecordRaw[]) =>
  startApp({
    routes: [{ path: '/', component: firstPage }, ...ownRoutes, ...routes.filter(({ path }) => path !== '/')],
    globalComponents: { ...globalComponents, 'wqsp-chat': SampleChat, 'sample-weekdays': SampleWeekdays },
    embeds,
  })
