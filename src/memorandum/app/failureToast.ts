// The code of Vant's toast is only loaded when the first request fails. It would be a fifth of the start-up
// code of the home page.
const loadToast = () => import('@/common/ui/toast')

/**
 * Shows a toast. If its code cannot be loaded, nothing happens, because the no-network screen also reports
 * the failure.
 */
export const showFailureToast = (text: string) =>
  void loadToast().then(
    ({ toastFailure }) => toastFailure(text),
    () => {},
  )

/** Closes the toast, even if its code is still loading. */
export const closeFailureToast = () =>
  void loadToast().then(
    ({ closeToast }) => closeToast(),
    () => {},
  )
