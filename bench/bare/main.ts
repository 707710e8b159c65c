// The smallest app with our libraries that shows a sign-in form. The benchmark compares how fast our module
// `main` starts with how fast this app starts.
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'
import SignIn from './SignIn.vue'

const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: SignIn }] })
createApp(RouterView).use(createPinia()).use(router).mount('#app')
