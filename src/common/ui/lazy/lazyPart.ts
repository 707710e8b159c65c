import { cloneVNode, defineAsyncComponent, defineComponent, getCurrentInstance, h, ref } from 'vue'
import type { AsyncComponentLoader, Component } from 'vue'
import RetryLine from '../status/RetryLine.vue'

const FailedPart = defineComponent({
  inheritAttrs: false,
  setup() {
    const placeholder = getCurrentInstance()?.parent
    const isRetried = ref(false)
    const onRetry = () => (isRetried.value = true)
    return () => (isRetried.value && placeholder ? cloneVNode(placeholder.vnode) : h(RetryLine, { onRetry }))
  },
})

/**
 * Like `lazyView`, but for one part of a page. If its code cannot be loaded, a line with a retry appears in
 * its place, and the rest of the page keeps working.
 */
export const lazyPart = <Part extends Component>(loader: AsyncComponentLoader<Part>) =>
  defineAsyncComponent({ loader, errorComponent: FailedPart })
