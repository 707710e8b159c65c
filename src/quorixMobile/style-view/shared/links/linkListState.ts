import { shallowRef } from 'vue'

/**
 * The `bind_url` widget whose list of links is open. Only one such list can be open in the whole web view.
 */
export const widgetWithOpenLinkList = shallowRef<object>()

export const closeLinkList = () => void (widgetWithOpenLinkList.value = undefined)
