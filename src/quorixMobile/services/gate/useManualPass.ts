import { computed, reactive, ref, shallowRef } from 'vue'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { toastFailed } from '@/quorixMobile/foundation/http/toastFailed'
import { createPassRegistration } from './createPassRegistration'
import { openVerdict } from './passViews'
import {
  getCommunityByGateId,
  getPropertyGate,
  getSameUserRecordList,
  propertyCheckUser,
  saveHandlerRecord,
  type HandlerRecordRequest,
  type YqfkUser,
} from './yqfkApi'

const emptyPerson = () => ({ userName: '', idCard: '', mobile: '', ioType: '', ioTypeName: '' })

/**
 * The form in which the staff at a gate register a person by hand. After that, the address (`detailsInfo`)
 * stays in the form for the next person.
 * `onNumberInUse` is called if the phone number or the certificate already belongs to a resident.
 */
export function useManualPass(gateId: () => string | undefined, onNumberInUse: () => void) {
  const form = reactive({ detailsInfo: '', ...emptyPerson() })
  const picked = shallowRef<{ id: string; userName: string; detailsInfo: string }>()
  const { busy, run } = useBusy()
  const registeredAddress = ref('')

  /**
   * The id of the picked resident. Empty if the name or the address was changed after the choice, because the
   * form then describes another person.
   */
  const yqfkUserId = computed(() =>
    picked.value?.userName === form.userName && picked.value.detailsInfo === form.detailsInfo
      ? picked.value.id
      : '',
  )

  function pick({ id, userName = '', idCard, mobile }: YqfkUser) {
    picked.value = { id, userName, detailsInfo: form.detailsInfo }
    Object.assign(form, { userName, idCard: idCard ?? '', mobile: mobile ?? '' })
  }

  /** A picked resident, such as a child, may have no phone. */
  const needsMobile = computed(() => !yqfkUserId.value)

  function missingText() {
    if (!form.detailsInfo) return '请填写具体地址'
    if (!form.userName) return '请填写姓名'
    if (!form.mobile && needsMobile.value) return '请填写手机号'
    return form.ioType ? undefined : '请选择出入类型'
  }

  /** Loads the trips that the person of a pass has made. */
  async function loadTrips({ detailsInfo, userName }: HandlerRecordRequest) {
    const gate = gateId() ?? (await getPropertyGate()).data?.gateId
    const communityId = gate && (await getCommunityByGateId(gate)).data?.communityId
    if (!communityId) return []
    const { data } = await getSameUserRecordList(communityId, detailsInfo)
    return (data?.list ?? []).filter((trip) => trip.userName === userName)
  }

  const registerPass = createPassRegistration({
    personOf: ({ yqfkUserId, detailsInfo, userName }: HandlerRecordRequest) =>
      yqfkUserId || `${detailsInfo} ${userName}`,
    // The gate is missing if it could not be loaded. The pass is saved anyway, because people are waiting at
    // the gate.
    save: (pass) => saveHandlerRecord({ ...pass, gateId: gateId() }),
    loadTrips,
  })

  async function register(pass: HandlerRecordRequest) {
    const { yqfkUserId: id, detailsInfo, mobile, idCard } = pass
    // Without a phone number there is nothing to check. The server could take two empty numbers for the same one.
    if (mobile && !(await propertyCheckUser({ id, detailsInfo, mobile, idCard })).data) {
      toast('手机号或证件号已被使用')
      return onNumberInUse()
    }
    const record = await registerPass(pass)
    Object.assign(form, emptyPerson())
    registeredAddress.value = detailsInfo
    picked.value = undefined
    openVerdict('manualinout', record)
  }

  async function saveRecord() {
    const missing = missingText()
    if (missing) return toast(missing)
    const { userName, idCard, mobile, ioType, ioTypeName, detailsInfo } = form
    const person = { yqfkUserId: yqfkUserId.value, userName, idCard, mobile }
    await run(() => register({ ...person, ioType, ioTypeName, detailsInfo })).catch((error: unknown) =>
      toastFailed('提交失败', error),
    )
  }

  const holdsInput = () => {
    const { detailsInfo, userName, idCard, mobile } = form
    return userName || idCard || mobile || (detailsInfo && detailsInfo !== registeredAddress.value)
  }

  return { form, needsMobile, busy, holdsInput, pick, saveRecord }
}
