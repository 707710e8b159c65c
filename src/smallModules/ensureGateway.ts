import { confirmGateway } from '@/common/http/confirmGateway'
import { Refusal, Unavailable } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { registryClient } from './clients'

const reasons = {
  refused: '单位服务地址异常，请联系管理员',
  unknown: '获取单位信息失败，请重试',
}

/**
 * Before anything is asked of a gateway that stands in the page's query: anyone can write those. Fails, and has told
 * the user, unless the registry confirms it as the unit's.
 */
export async function ensureGateway(gateway: string, enterpriseId?: string): Promise<void> {
  const outcome = await confirmGateway(registryClient, gateway, enterpriseId)
  if (outcome === 'confirmed') return
  toast(reasons[outcome])
  if (outcome === 'refused') throw new Unavailable(reasons.refused)
  throw new Refusal({ status: 0, message: reasons.unknown, data: undefined })
}
