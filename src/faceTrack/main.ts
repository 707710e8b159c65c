import '@/common/webview'
import { startModule } from '@/smallModules/start'
import { faceTrackModule } from './module'

startModule(faceTrackModule)
