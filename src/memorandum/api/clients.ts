import { createClient, readEnvelope, type HttpPolicy } from '@/common/http/client'
import { Refusal, type TransportFailure, type TransportFault } from '@/common/http/failure'
import { renewByShell } from '@/common/http/renewByShell'
import { readUserInfo } from '@/common/session/userInfo'
import { settings } from '@/common/settings'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { showFailureToast } from '../app/failureToast'
import { useMemoStore } from '../app/store'

/** What a client says to a refusal and to each fault. Any other fault is a case for the administrator. */
type FailureTexts = { refused: string } & Partial<Record<TransportFault, string>>

interface MemoOptions {
  /** Whether the page knows what this failure means. It then brings neither a toast nor the no-network screen. */
  isExpected?: (failure: Refusal | TransportFailure) => boolean | Promise<boolean>
}

const OFFLINE = '似乎已断开与互联网的链接'

const renewal: HttpPolicy<object>['renewal'] = {
  appliesTo: () => Boolean(useMemoStore().token),
  renew: renewByShell((answer) => {
    const info = readUserInfo(answer)
    if (!info) return 'unknown'
    return useMemoStore().takeToken(info) ? 'renewed' : 'refused'
  }),
}

/** Every failure raises a toast and the no-network screen. No success lifts it: what failed would look empty. */
export function memoPolicy(texts: FailureTexts): HttpPolicy<MemoOptions> {
  function show(failure: Refusal | TransportFailure) {
    const text = failure instanceof Refusal ? texts.refused : texts[failure.fault]
    showFailureToast(text ?? '请求失败,请联系管理员')
    useMemoStore().GetNetworkStatus(false, failure)
  }

  async function showUnexpected(
    failure: Refusal | TransportFailure,
    isExpected: NonNullable<MemoOptions['isExpected']>,
  ) {
    if (!(await isExpected(failure))) show(failure)
  }

  return {
    timeout: 12_000,
    identity: () => ({ token: useMemoStore().token ?? undefined }),
    accepts: ({ status }) => status === 200,
    report: (failure, { isExpected }) =>
      isExpected ? void showUnexpected(failure, isExpected) : show(failure),
    renewal,
  }
}

export const businessGateway = () => useMemoStore().businessGatewayUrl

const requestPolicy = memoPolicy({ refused: '请求失败', network: OFFLINE, timeout: OFFLINE })

const CODE = /(Flag|[Tt]ype|Degree)$/

/** All codes of a memo are texts, but some services send them as numbers. */
const readCodes = async (response: Response) =>
  JSON.parse(JSON.stringify(await readEnvelope(response)), (name, value: unknown) =>
    typeof value === 'number' && CODE.test(name) ? String(value) : value,
  ) as ResponseEnvelope

export const memoRequest = createClient(businessGateway, requestPolicy, readCodes)
export const memoRegistryClient = createClient(() => settings.registryUrl, requestPolicy)
