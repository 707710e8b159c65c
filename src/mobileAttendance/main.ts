import '@/common/webview'
import { startModule } from '@/smallModules/start'
import { mobileAttendanceModule } from './module'

startModule(mobileAttendanceModule)
