// The smallest app with a sign-in form that can be built with our libraries. The benchmark compares its start
// time with that of our module `main`.
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'
import SignIn from './SignIn.vue'

const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: SignIn }] })
createApp(RouterView).use(createPinia()).use(router).mount('#app')
