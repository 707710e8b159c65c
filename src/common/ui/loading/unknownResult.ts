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
 * The same request could show this message twice: when the user stops waiting, and later when the connection
 * fails. To prevent this, call `countUnknownResultAlerts` when the request is sent, and pass the result as
 * `alertCountBefore`.
 */
export function alertUnknownResult(alertCountBefore = alertCount): void {
  if (alertCount > alertCountBefore) return
  alertCount++
  void tell().catch(logUnlessShown)
}
