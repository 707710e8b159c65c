import { shallowRef } from 'vue'
import type { OrganUserRecord } from '@/common/types/organs'
import { confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { useLoad } from '@/common/use/useLoad'
import { useSendingPage } from '@/quorixMobile/foundation/sending/useSendingPage'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { organUserApiAt } from '../api/organUserApi'
import { sexNameOf } from '../members/memberRows'
import { memberFault } from './memberFault'

interface Settings {
  gateway: string
  /** Of a member who is edited. */
  identityId?: string
  /** Where a new member is entered. */
  organ?: { organId: string; organName?: string }
  leave: () => void
  onSaved: (member: OrganUserRecord) => void
  onDeleted: (member: OrganUserRecord) => void
}

const emptyMember: OrganUserRecord = {
  ...{ userName: '', userSex: '', userSexName: '', mobile: '', idCard: '', email: '', entryTime: '' },
  ...{ postType: '', postTypeName: '', postId: '', postName: '' },
  ...{ userCode: '', orderNo: '', seniority: '', sideline: '', sidelineName: '' },
}

/** One member of an organisation, new or to be changed. */
export function useMember({ gateway, identityId, organ, leave, onSaved, onDeleted }: Settings) {
  const api = organUserApiAt(gateway)
  const { enterpriseId, enterpriseName } = useAppStore().userInfo ?? {}
  const unit = { enterpriseId, enterpriseName }
  const member = shallowRef<OrganUserRecord>()
  let initial: OrganUserRecord | undefined

  const { failure, reload } = useLoad(async () => {
    if (identityId) {
      const { data } = await api.getOrganUserByOrganUserId(identityId)
      // Saved without an id, it would become a second member.
      if (!data?.id) throw new Error('The member has no record.')
      initial = { ...data, ...unit, userSexName: sexNameOf(data) }
    } else initial = { ...emptyMember, ...organ, ...unit }
    member.value = initial
  })

  const { busy, send, goBack } = useSendingPage(leave, () => member.value !== initial)

  async function save() {
    if (!member.value) return
    const form = member.value
    const fault = memberFault(form)
    if (fault) return toast(fault)
    if (identityId)
      await send(
        () => api.updateOrganUser({ ...form, postTypeId: form.postType }),
        () => onSaved(form),
      )
    else
      await send(
        () => api.addOrganUser(form),
        ({ data }) => onSaved({ ...form, id: data?.id }),
      )
  }

  async function remove() {
    const form = member.value
    if (!form?.id || !(await confirmDialog({ title: '提示', message: '确定删除成员么？' }))) return
    await send(
      () => api.deleteOrganUser(form.id ?? ''),
      () => onDeleted(form),
    )
  }

  return { member, failure, reload, busy, save, remove, goBack }
}
