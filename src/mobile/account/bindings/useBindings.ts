import { readJsonRecord } from '@/common/json'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { toast } from '@/common/ui/toast'
import { useSending, wasAccepted } from '@/smallModules/answers'
import { useModuleLayout } from '@/smallModules/layout/useModuleLayout'
import { askShell, jumpToWebPage } from '@/smallModules/nativeHelper'
import { useReading } from '@/smallModules/read/useReading'
import { bindWechat, LOGIN_TYPES, unbindWechat, wechatQuery } from '../../api/accountSecurityApi'
import { readOwnDetails, readSignInNames } from '../shared/ownRecords'

async function readBindings() {
  const names = await readSignInNames()
  return { mobile: names.get(LOGIN_TYPES.mobile) ?? '', wechat: names.get(LOGIN_TYPES.wechat) ?? '' }
}

/** What the user can sign in with, and the ways to change it. */
export function useBindings() {
  const { user, successGetUserInfo } = useModuleLayout()
  const bindings = useReading(readBindings, '获取绑定列表失败')
  const details = useReading(readOwnDetails)
  const { send } = useSending()

  /** The account name is in the shell's record, so that is read again too. */
  const reloadAll = () => void Promise.all([bindings.reload(), details.reload(), successGetUserInfo()])
  const openChange = (path: string, query: Record<string, string>) => jumpToWebPage(path, query, reloadAll)

  function showOutcome(answer: ResponseEnvelope) {
    wasAccepted(answer)
    return bindings.reload()
  }

  /** Nothing when the registry cannot tell whose account the shell's sign-in was. */
  async function bindGranted(grant: object) {
    const unionId = (await wechatQuery(grant)).data?.unionid
    return unionId ? bindWechat({ unionId, userId: user.value.userId }) : undefined
  }

  const fail = () => toast('微信绑定失败')

  /** Perhaps only the answer got lost. */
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
