import { showNotify } from 'vant'
import 'vant/es/notify/style/index'
import './notice.css'

/** A bar in the colour of errors at the top of the page, below the phone's status bar. */
export const notifyFailure = (message: string) =>
  void showNotify({ type: 'danger', message, className: 'wq-notice' })
