/** A page that is there sooner never fetches the bar, whose code would only delay it. */
const SLOW_START_MS = 1000

/** Runs the top progress bar over a web view that is still blank, until its first page or the cover stands. */
export function showStartProgress(firstNavigation: Promise<unknown>): void {
  // The guard reports a failed navigation.
  const ended = firstNavigation.catch(() => {})

  async function show() {
    const { withTopProgress } = await import('@/common/ui/progress/topProgress')
    await withTopProgress(() => ended)
  }

  const timer = setTimeout(() => void show().catch(() => {}), SLOW_START_MS)
  void ended.then(() => clearTimeout(timer))
}
