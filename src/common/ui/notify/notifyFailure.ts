import { showNotify } from 'vant'
import 'vant/es/notify/style/index'
import './notify.css'

/** A red strip under the title bar, for a failure while a sheet or the loading layer has the middle. */
export const notifyFailure = (message: string) =>
  void showNotify({ message, background: '#F56C6C', className: 'wq-notice' })
