import '@/common/webview'
import { startModule } from '@/smallModules/start'
import { mobileModule } from './module'

startModule(mobileModule)
