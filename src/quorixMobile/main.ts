import '@/common/webview'
import { globalComponents } from './components'
import { startApp } from './foundation/start'
import { routes } from './routes'

startApp({ routes, globalComponents })
