import { logUnlessShown } from '../../http/failure'

const UNKNOWN_RESULT = '还没有收到结果，操作可能已经成功。请先查看是否生效，以免重复提交。'

/** The dialog is only loaded when it is needed, because every module loads this file at its start. */
async function tell() {
  const { alertDialog } = await import('../dialog')
  await alertDialog({ title: '提示', message: UNKNOWN_RESULT })
}

let alertCount = 0
/** Returns how many times `alertUnknownResult` has shown its message. */
export const countUnknownResultAlerts = (): number => alertCount

/**
 * Tells the user that there is no response to a change. The change may have been made, so another attempt
 * could make it twice.
 */
export function alertUnknownResult(): void {
  alertCount++
  void tell().catch(logUnlessShown)
}

/**
 * Call this when a change is sent. If its response is lost, call the returned function, which tells the user that the
 * result is unknown. It does nothing if the user has stopped waiting, because they have already read this message then.
 */
export function prepareUnknownResultAlert(): () => void {
  const countBefore = alertCount
  const alertOnce = () => {
    if (alertCount === countBefore) alertUnknownResult()
  }
  // Opens this dialog a moment later, because the page may also open a dialog about the failure. Only the newest
  // dialog stays visible, and it must be this one.
  return () => void setTimeout(alertOnce)
}
