// The code of Vant's toast is only loaded when the first request fails. It would be a fifth of the start-up
// code of the home page.
let close: (() => void) | undefined

async function show(text: string) {
  const { closeToast, toastFailure } = await import('@/common/ui/toast')
  close = closeToast
  toastFailure(text)
}

/**
 * Shows a toast. If its code cannot be loaded, nothing happens, because the no-network screen also reports
 * the failure.
 */
export const showFailureToast = (text: string) => void show(text).catch(() => {})

export const closeFailureToast = () => close?.()
