import type { ResponseEnvelope } from '@/common/types/envelope'
import { toast, toastSuccess } from '@/common/ui/toast'
import { isExplained } from '@/smallModules/clients'
import { useSending } from '@/smallModules/responses'
import { cancelTopEnterprise, topEnterprise } from '../../api/addressBookService'
import { organToppingCancel } from '../../api/organDirectoryApi'
import type { UnitListRow } from './unitRows'

const PINNED = '1'

/**
 * Returns a function that creates the buttons of a row in the list of units. They appear when the user swipes
 * the row.
 */
export function usePinButtons(reload: () => unknown) {
  const { send } = useSending()

  const change = (name: '置顶' | '置顶取消', request: () => Promise<ResponseEnvelope>) =>
    send(
      request,
      () => {
        toastSuccess(`${name}成功`)
        return reload()
      },
      (failure) => isExplained(failure) || toast(`${name}失败`),
    )

  return function actionsOn({ unit, organ }: UnitListRow) {
    const { enterpriseId, businessDomainGateway = '', topFlag } = unit
    if (!organ && topFlag !== PINNED)
      return [{ name: '置顶', run: () => change('置顶', () => topEnterprise(enterpriseId)) }]
    const unpin = () =>
      organ ? organToppingCancel(businessDomainGateway, organ.organId) : cancelTopEnterprise(enterpriseId)
    return [{ name: '取消置顶', run: () => change('置顶取消', unpin) }]
  }
}
