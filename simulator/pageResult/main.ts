// A module for tests, as small as possible. It starts like the modules in `smallModules`. One of its pages
// opens another page and receives a result from it.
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
