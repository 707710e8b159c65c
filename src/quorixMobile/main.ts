import '@/common/webview'
import { globalComponents } from './components'
import { embeds } from './embeds'
import { startApp } from './foundation/start'
import { routes } from './routes'

startApp({ routes, globalComponents, embeds })
