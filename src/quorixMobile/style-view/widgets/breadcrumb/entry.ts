import { defineStyleWidget } from '../defineStyleWidget'

export default defineStyleWidget({ types: ['breadcrumb'], load: () => import('./CrumbBar.vue') })
