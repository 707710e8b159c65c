import type { Ref } from 'vue'

/** For what is asked beside a memo itself: why it fails is said already if the memo cannot be shown. */
export const besideMemo = (reading: () => Promise<unknown>, isMissing: Ref<boolean>) => ({
  isExpected: () =>
    reading().then(
      () => isMissing.value,
      () => true,
    ),
})
