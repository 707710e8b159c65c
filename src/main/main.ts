import '@/common/webview'
import { startModule } from '@/shell/start'
import { mainModule } from './module'

startModule(mainModule)
