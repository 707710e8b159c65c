import { ref } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { WithoutUnit } from '@/common/http/failure'
import { askAndTrustPageParams } from '@/common/session/pageParams'
import { toast } from '@/common/ui/toast'
import { messageOf } from '@/smallModules/clients'
import { useUserAndDevice } from '@/smallModules/layout/useUserAndDevice'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useSending } from '@/smallModules/responses'
import { getGroupMobileStyleList, modifyGroupStyle } from '../../api/groupStyleApi'

interface Group {
  groupId: string
  groupStyleId: string
}

/** Loads the templates for the home page of a chat group, and changes the template of the group. */
export function useGroupHomeTemplateSwitch() {
  const { user } = useUserAndDevice()
  const { send } = useSending()
  const currentId = ref<string>()
  const hasSwitched = ref(false)
  let groupId: string | undefined

  const styles = useReading(async () => {
    const group = await askAndTrustPageParams<Group>()
    if (!group?.groupId) return []
    groupId = group.groupId
    currentId.value ??= group.groupStyleId
    const { enterpriseId } = user.value
    if (!enterpriseId) throw new WithoutUnit()
    return dataOf(await getGroupMobileStyleList(enterpriseId)) ?? []
  })

  const switchTo = (groupStyleId: string) =>
    send(
      () => modifyGroupStyle({ groupId, groupStyleId }),
      (answer) => {
        if (!answer.data) return toast(messageOf(answer))
        toast('切换成功')
        currentId.value = groupStyleId
        hasSwitched.value = true
        VARovaru.reloadWebviewFromNative({ type: 'backRefreshFlag' })
      },
    )

  return { styles, currentId, hasSwitched, switchTo }
}
