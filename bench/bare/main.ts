// The least that an app of our libraries does to show a sign-in form: what the module "main" is measured against.
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'
import SignIn from './SignIn.vue'

const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: SignIn }] })
createApp(RouterView).use(createPinia()).use(router).mount('#app')
