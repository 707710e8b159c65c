import { confirmGateway } from '@/common/http/confirmGateway'
import { Refusal, Unavailable } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { registryClient } from './clients'

const reasons = {
  refused: '单位服务地址异常，请联系管理员',
  unknown: '获取单位信息失败，请重试',
}

/**
 * Checks a gateway that comes from the query of the page, before a request is sent to it. Anyone can write
 * such a query. If the registry does not confirm that the gateway belongs to the unit, this function shows
 * the reason to the user and fails.
 */
export async function ensureGateway(gateway: string, enterpriseId?: string): Promise<void> {
  const outcome = await confirmGateway(registryClient, gateway, enterpriseId)
  if (outcome === 'confirmed') return
  toast(reasons[outcome])
  if (outcome === 'refused') throw new Unavailable(reasons.refused)
  throw new Refusal({ status: 0, message: reasons.unknown, data: undefined })
}
