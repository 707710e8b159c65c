import { shallowRef } from 'vue'

/** The `bind_url` widget whose links have dropped down: one at most, on the whole web page. */
export const openLinkList = shallowRef<object>()

export const closeLinkList = () => void (openLinkList.value = undefined)
