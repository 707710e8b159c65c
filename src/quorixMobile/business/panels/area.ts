// What a detail loads once its form is on the screen.
export { default as RelatedArea } from './RelatedArea.vue'
export { useDetailPanels } from './useDetailPanels'
