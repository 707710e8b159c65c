/*
 * Starts the gallery with the style page, after loading the webview module.
 */
import '@/common/webview'
import { startGallery } from '../gallery/startGallery'
import StyleGalleryPage from './StyleGalleryPage.vue'

startGallery(StyleGalleryPage)
