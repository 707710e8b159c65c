import { Refusal, FinalFailure } from '@/common/http/failure'
import { verifyAndTrustGateway } from '@/common/http/verifyAndTrustGateway'
import { toast } from '@/common/ui/toast'
import { registryClient } from './clients'

const REFUSED = '单位服务地址异常，请联系管理员'

/**
 * Asks the registry whether this address is really the gateway of a unit. If the registry does not confirm
 * this, shows the reason to the user and throws.
 * Call this function before you send a request to a gateway from the page's URL, because an attacker may have
 * written this URL.
 */
export async function verifyGatewayOrThrow(gateway: string, enterpriseId?: string): Promise<void> {
  const outcome = await verifyAndTrustGateway(registryClient, gateway, enterpriseId)
  if (outcome === 'confirmed') return
  // The request has failed, and the client has already shown the reason.
  if (outcome === 'unknown')
    throw new Refusal({ status: 0, message: '获取单位信息失败，请重试', data: undefined })
  toast(REFUSED)
  throw new FinalFailure(REFUSED)
}
