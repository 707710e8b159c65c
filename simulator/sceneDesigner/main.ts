import '@/common/webview'
import { startGallery } from '../gallery/startGallery'
import SceneDesignerPage from './SceneDesignerPage.vue'

startGallery(SceneDesignerPage)
