import { sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { confirmDialog } from '@/common/ui/dialog'
import { toastSuccess } from '@/common/ui/toast'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useSending } from '@/smallModules/responses'
import { deleteDevice, getMyDeviceList } from '../../api/accountSecurityApi'

export function useTrustedDevices() {
  const devices = useReading(async () => dataOf(await getMyDeviceList()) ?? [])
  const { send } = useSending()

  function forget(id: string) {
    devices.value.value = devices.value.value?.filter((device) => device.id !== id)
    toastSuccess('删除数据成功')
  }

  async function remove(id: string) {
    if (!(await confirmDialog({ title: '提示', message: '确定删除当前数据吗？' }))) return
    await send(
      () =>
        sendOrConfirmDone(
          `deletion of device ${id}`,
          () => deleteDevice(id),
          async () => !dataOf(await getMyDeviceList())?.some((device) => device.id === id),
        ),
      () => forget(id),
    )
  }

  return { devices, remove }
}
