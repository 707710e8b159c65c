import { showNotify } from 'vant'
import 'vant/es/notify/style/index'
import './notify.css'

/** A green strip at the top of the page. It takes the place of a red one. */
export const notifySuccess = (message: string) =>
  void showNotify({ type: 'success', message, className: 'wq-notice' })
