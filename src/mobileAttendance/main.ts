import '@/common/webview'
import { startModule } from '@/shell/start'
import { mobileAttendanceModule } from './module'

startModule(mobileAttendanceModule)
