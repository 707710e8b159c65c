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
 * Like `lazyView`, but for one part of a page. If the code of this part cannot be loaded, an error line
 * appears in its place, from which the user can retry. The rest of the page keeps working.
 */
export const lazyPart = <Part extends Component>(loader: AsyncComponentLoader<Part>): Part =>
  defineAsyncComponent({ loader, errorComponent: FailedPart })
