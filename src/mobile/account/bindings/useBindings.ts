import { readJsonRecord } from '@/common/json'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { toast } from '@/common/ui/toast'
import { useUserAndDevice } from '@/smallModules/layout/useUserAndDevice'
import { askShell, jumpToWebPage } from '@/smallModules/nativeHelper'
import { useReading } from '@/smallModules/read/useReading'
import { useSending, acceptedOrToast } from '@/smallModules/responses'
import { bindWechat, LOGIN_TYPES, unbindWechat, wechatQuery } from '../../api/accountSecurityApi'
import { readAndSyncOwnDetails, readAndSyncSignInNames } from '../shared/ownRecords'

async function readBindings() {
  const names = await readAndSyncSignInNames()
  return { mobile: names.get(LOGIN_TYPES.mobile) ?? '', wechat: names.get(LOGIN_TYPES.wechat) ?? '' }
}

/**
 * Loads the mobile number, the WeChat account and the e-mail address of the user's account. Connects and
 * disconnects the WeChat account. To change the mobile number or the e-mail address, opens another page.
 */
export function useBindings() {
  const { user, successGetUserInfo } = useUserAndDevice()
  const bindings = useReading(readBindings, '获取绑定列表失败')
  const details = useReading(readAndSyncOwnDetails)
  const { send } = useSending()

  /**
   * Also loads the user from the native app again, because the page shows the account name that is stored
   * there.
   */
  const reloadAll = () => void Promise.all([bindings.reload(), details.reload(), successGetUserInfo()])
  const openChange = (path: string, query: Record<string, string>) => jumpToWebPage(path, query, reloadAll)

  function showOutcome(answer: ResponseEnvelope) {
    acceptedOrToast(answer)
    return bindings.reload()
  }

  /**
   * Binds the WeChat account that the native app has signed in to. Returns undefined if the registry cannot
   * identify that WeChat account.
   */
  async function bindGranted(grant: object) {
    const unionId = (await wechatQuery(grant)).data?.unionid
    return unionId ? bindWechat({ unionId, userId: user.value.userId }) : undefined
  }

  const fail = () => toast('微信绑定失败')

  /**
   * Called if the request to bind WeChat has failed. Perhaps only the response was lost. So the bindings are
   * loaded again, and the error is shown only if WeChat is not among them.
   */
  async function failUnlessBound() {
    await bindings.reload()
    if (!bindings.value.value?.wechat) fail()
  }

  async function bind() {
    const grant = readJsonRecord(await askShell('callThirdLogin', { sdkType: 'wechatBind' }))
    if (!grant) return fail()
    await send(
      () => bindGranted(grant),
      (answer) => (answer ? showOutcome(answer) : fail()),
      () => void failUnlessBound(),
    )
  }

  const toggleWechat = (boundName: string) =>
    boundName
      ? send(
          () => unbindWechat(boundName),
          showOutcome,
          () => void bindings.reload(),
        )
      : bind()

  return { user, bindings, details, openChange, toggleWechat }
}
