let tray: HTMLElement | undefined

/**
 * Returns the element that contains the minimised windows, at the bottom of the page. Creates it if
 * necessary.
 */
export function trayOfWindows(): HTMLElement {
  tray ??= Object.assign(document.createElement('div'), { id: 'el-layer-min-box__main' })
  if (!tray.isConnected) document.body.append(tray)
  return tray
}
