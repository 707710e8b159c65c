// The smallest possible module that uses the start-up code of smallModules. One page opens another page and
// receives its result.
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
