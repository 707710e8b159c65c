import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['thirdPlugins'], load: () => import('./ThirdPlugin.vue') })
