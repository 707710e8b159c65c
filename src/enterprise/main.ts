import '@/common/webview'
import { startModule } from '@/shell/start'
import { enterpriseModule } from './module'

startModule(enterpriseModule)
