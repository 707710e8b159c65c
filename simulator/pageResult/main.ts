// The smallest module on the small modules' start-up: one page opens another and gets its result.
import '@/common/webview'
import { notFoundRoute, queryProps } from '@/smallModules/routes'
import { startModule } from '@/smallModules/start'
import AskingPage from './AskingPage.vue'
import ChoosingPage from './ChoosingPage.vue'

startModule({
  localKey: 'pageResult',
  routes: [
    { path: '/', component: AskingPage },
    { path: '/choose', component: ChoosingPage, props: queryProps('title', 'chosenId') },
    notFoundRoute,
  ],
  publicRoutes: [],
  themed: true,
})
