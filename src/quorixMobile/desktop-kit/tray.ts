let tray: HTMLElement | undefined

/** Where minimised windows lie, at the foot of the page. */
export function trayOfWindows(): HTMLElement {
  tray ??= Object.assign(document.createElement('div'), { id: 'el-layer-min-box__main' })
  if (!tray.isConnected) document.body.append(tray)
  return tray
}
