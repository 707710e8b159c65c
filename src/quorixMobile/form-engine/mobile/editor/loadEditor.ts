export const loadEditor = () => import('./MobileEditor.vue')
