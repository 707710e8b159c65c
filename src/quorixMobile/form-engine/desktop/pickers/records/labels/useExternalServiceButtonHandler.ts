import { shallowRef } from 'vue'
import { webAddress } from '@/common/http/address'
import { kitServices } from '@/quorixMobile/desktop-kit/installElementPlus'
import { pageRequest } from '@/quorixMobile/foundation/http/clients'
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import { confirmWithWarning } from '../../../field/confirmWithWarning'
import type { LabelBar } from './useEditableLabelBar'

/** A button that sends a request to an external service, or opens an external page. */
type ServiceButton = Pick<BusinessButton, 'buttonType' | 'buttonName' | 'bindRequestMethod'> & {
  methodName?: string
}

const FAILURES = [203, 403, 404, 500]
const UNREACHABLE = '请求校验接口失败'
const NO_PAGE = '无法打开该页面'

/**
 * Handles taps on buttons that send the ids of the selected records to an external service, or open an
 * external page. No page shows such buttons yet.
 */
export function useExternalServiceButtonHandler({ selected, reload }: Pick<LabelBar, 'selected' | 'reload'>) {
  const { $message } = kitServices
  const page = shallowRef<{ title: string; address: string }>()
  const tell = (type: 'success' | 'error', message: string) =>
    void $message({ type, message, duration: 5000 })

  async function send(url: string) {
    const businessIds = selected.value.map(({ id }) => id).join(',')
    // The service may be on a server that is not ours. `pageRequest` adds the token only to requests to our
    // own gateways.
    const answer = await pageRequest
      .change(url, { businessIds }, { again: 'copies', errorNext: true, alertError: false })
      .catch(() => undefined)
    const isDone = Boolean(answer?.status) && !FAILURES.includes(Number(answer?.status))
    tell(isDone ? 'success' : 'error', answer?.message || (isDone ? '操作成功' : UNREACHABLE))
    void reload()
  }

  async function handleThirdButton({
    buttonType,
    buttonName = '',
    methodName = '',
    ...button
  }: ServiceButton) {
    const url = button.bindRequestMethod?.webRequestUrl ?? ''
    if (!selected.value.length) return void $message('请选择处理项！')
    if (buttonType === '2' && (await confirmWithWarning(`确定${buttonName}吗？`))) await send(url)
    if (buttonType === '3') {
      const address = webAddress(url)
      if (address) page.value = { title: methodName, address }
      else tell('error', NO_PAGE)
    }
  }

  return { page, handleThirdButton }
}
