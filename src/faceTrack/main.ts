import '@/common/webview'
import { startModule } from '@/shell/start'
import { faceTrackModule } from './module'

startModule(faceTrackModule)
