import '@/common/webview'
import { startMemorandum } from './app/start'
import { routes } from './routes'

startMemorandum(routes)
