import '@/common/webview'
import { startModule } from '@/smallModules/start'
import { enterpriseModule } from './module'

startModule(enterpriseModule)
