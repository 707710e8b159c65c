import '@/common/webview'
import { startModule } from '@/smallModules/start'
import { mainModule } from './module'

startModule(mainModule)
