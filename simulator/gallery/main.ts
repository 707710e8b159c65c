import { globalComponents } from '@/quorixMobile/components'
import { embeds } from '@/quorixMobile/embeds'
import { startApp } from '@/quorixMobile/foundation/start'
import { routes } from '@/quorixMobile/routes'
import GalleryPage from './GalleryPage.vue'

// The main module with another first page: forms find the store, popups and routes that they have in the product.
startApp({
  routes: [
    { path: '/', component: GalleryPage },
    { path: '/pickers/:kind', component: () => import('./PickersPage.vue'), props: true },
    ...routes.filter(({ path }) => path !== '/'),
  ],
  globalComponents,
  embeds,
})
