import { setToastDefaultOptions } from 'vant'
import { createApp } from 'vue'
import { mouseAsFinger } from '../bridge/mouseAsFinger'
import Desk from './Desk.vue'
import PhoneScreen from './device/PhoneScreen.vue'
import './phone.css'
import { remote } from './remote'
import { isOverlay } from './shell/overlay'
import { startShell } from './shell/start'

mouseAsFinger()
// Without this setting, toasts would appear in the middle of the browser window, and not inside the phone.
setToastDefaultOptions({ teleport: '.screen' })
await startShell()
createApp(isOverlay ? PhoneScreen : Desk).mount('#desk')
window.phoneRemote = remote
