import { createApp } from 'vue'
import Desk from './Desk.vue'
import './phone.css'
import { remote } from './remote'
import { startShell } from './shell/start'

await startShell()
createApp(Desk).mount('#desk')
window.phoneRemote = remote
