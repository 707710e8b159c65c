export const loadEditor = () => import('./WqspEditor.vue')
