import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '@/common/theme/base.css'
import UserSelect from '@/quorixMobile/form-engine/desktop/pickers/people/UserSelect.vue'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'

// Displays the desktop's people picker without its dialog.
const app = createApp(UserSelect).use(createPinia())
useAppStore().setUserInfo({ businessGatewayUrl: 'https://unit.example.com' })
app.mount('#app')
