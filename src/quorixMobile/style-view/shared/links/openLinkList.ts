import { shallowRef } from 'vue'

/**
 * The `bind_url` widget whose list of links is open. Only one such list can be open in the whole web view.
 */
export const openLinkList = shallowRef<object>()

export const closeLinkList = () => void (openLinkList.value = undefined)
