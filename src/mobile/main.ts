import '@/common/webview'
import { startModule } from '@/shell/start'
import { mobileModule } from './module'

startModule(mobileModule)
