/** Loads the code of the desktop's rich text editor, which is only needed for some forms. */
export const loadEditor = () => import('./WqspEditor.vue')
