import { readJsonRecord } from '@/common/json'
import { toast } from '@/common/ui/toast'
import { isExplained } from '@/smallModules/clients'
import { useUserAndDevice } from '@/smallModules/layout/useUserAndDevice'
import { askShell, jumpToWebPage } from '@/smallModules/nativeHelper'
import { useReading } from '@/smallModules/read/useReading'
import { useSending } from '@/smallModules/responses'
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
  async function failUnlessBound(failure: unknown) {
    await bindings.reload()
    if (!bindings.value.value?.wechat && !isExplained(failure)) fail()
  }

  async function bind() {
    const grant = readJsonRecord(await askShell('callThirdLogin', { sdkType: 'wechatBind' }))
    if (!grant) return fail()
    await send(
      () => bindGranted(grant),
      (answer) => (answer ? bindings.reload() : fail()),
      (failure) => void failUnlessBound(failure),
    )
  }

  const toggleWechat = (boundName: string) =>
    boundName
      ? send(
          () => unbindWechat(boundName),
          () => bindings.reload(),
          () => void bindings.reload(),
        )
      : bind()

  return { user, bindings, details, openChange, toggleWechat }
}
