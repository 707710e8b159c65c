import { defineAsyncComponent } from 'vue'

const FmMobileForm = defineAsyncComponent(() => import('./mobile/FmMobileForm.vue'))

export const formEngineComponents = { FmMobileForm }
