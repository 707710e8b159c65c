import type { AppInstallInfo } from '@/common/types/user'

export const SMS_WAY = 4
export const WECHAT_WAY = 0

export interface SignInWay {
  code: number
  label: string
  icon: string
  color: string
  /**
   * A flag of the shell. The sign-in method is only offered if the shell has set this flag to true. If
   * omitted, the method is always offered.
   */
  flag?: keyof AppInstallInfo
  notInEditions?: string[]
}

const ways: SignInWay[] = [
  { code: SMS_WAY, label: '短信登录', icon: 'comment', color: 'var(--wq-common-color)' },
  {
    code: WECHAT_WAY,
    label: '微信',
    icon: 'wechat',
    color: '#07c160',
    flag: 'weChatFlag',
    notInEditions: ['VKSN', 'VKWD'],
  },
  { code: 1, label: '企业微信', icon: 'friends', color: '#2f7dcd', flag: 'enterpriseWeChatFlag' },
  { code: 2, label: '钉钉', icon: 'bell', color: '#1e9bff', flag: 'dingdingFlag' },
  { code: 3, label: '抖音', icon: 'music', color: '#1f2329', flag: 'douyinFlag' },
]

export const signInWays = (installed: AppInstallInfo, appKey: string): SignInWay[] =>
  ways.filter(
    ({ flag, notInEditions }) => (!flag || installed[flag] === true) && !notInEditions?.includes(appKey),
  )
