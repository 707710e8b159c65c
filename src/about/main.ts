import { VARovaru as KRTBridge } from '@/common/bridge/VARovaru'

const goMap = () => KRTBridge.pushToNativePage({ type: '2' })

document.getElementById('map')?.addEventListener('click', goMap)
