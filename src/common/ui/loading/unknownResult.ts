import { logUnlessShown } from '../../http/failure'

const UNKNOWN_RESULT = '还没有收到结果，操作可能已经成功。请先查看是否生效，以免重复提交。'

/** The dialog is only loaded when it is needed, because every module loads this file at its start. */
async function tell() {
  const { alertDialog } = await import('../dialog')
  await alertDialog({ title: '提示', message: UNKNOWN_RESULT })
}

let alertCount = 0
/** Returns how often the user has been told so far. See `alertUnknownResult`. */
export const countUnknownResultAlerts = () => alertCount

/**
 * Tells the user that a change was sent, but that there is no response. The change may have been made, so
 * another attempt could make it twice. If the user stops waiting, they read this message. When the connection
 * fails later, they should not read it again. To prevent that, pass as `before` what
 * `countUnknownResultAlerts` returned when the request was sent.
 */
export function alertUnknownResult(before = alertCount): void {
  if (alertCount > before) return
  alertCount++
  void tell().catch(logUnlessShown)
}
