// The smallest app with our libraries that shows a sign-in form. The benchmark compares the start of the
// module `main` with it.
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'
import SignIn from './SignIn.vue'

const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: SignIn }] })
createApp(RouterView).use(createPinia()).use(router).mount('#app')
