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

/** As `lazyView`, for one part of a page: when its code does not come, a line says so and the rest goes on working. */
export const lazyPart = <Part extends Component>(loader: AsyncComponentLoader<Part>) =>
  defineAsyncComponent({ loader, errorComponent: FailedPart })
