// The code that a detail page loads after its form has been displayed.
export { default as RelatedArea } from './RelatedArea.vue'
export { useDetailPanelLists } from './useDetailPanelLists'
