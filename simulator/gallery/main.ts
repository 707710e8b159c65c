/*
 * Starts the gallery with its main page and five further routes. The code of each further page is
 * loaded only when its component function is called.
 */
import '@/common/webview'
import GalleryPage from './GalleryPage.vue'
import { startGallery } from './startGallery'

startGallery(
  GalleryPage,
  { path: '/pickers/:kind', component: () => import('./PickersPage.vue'), props: true },
  { path: '/binding/:menuId', component: () => import('./BindingPage.vue'), props: true },
  { path: '/work', component: () => import('./WorkPiecesPage.vue') },
  { path: '/search', component: () => import('./SearchPage.vue') },
  { path: '/message', component: () => import('./MessagePage.vue') },
)
