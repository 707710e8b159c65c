// The kit's toast would be a fifth of the home's start-up, so its code comes with the first failure.
let close: (() => void) | undefined

async function show(text: string) {
  const { closeToast, toastFailure } = await import('@/common/ui/toast')
  close = closeToast
  toastFailure(text)
}

/** Should the code not come, the no-network screen still speaks. */
export const showFailureToast = (text: string) => void show(text).catch(() => {})

export const closeFailureToast = () => close?.()
