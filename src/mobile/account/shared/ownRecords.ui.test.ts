import { gatewayUrl } from '@simulator/gateways/hosts'
import { prepareAccount, statesOfSwitches } from '@testing/account'
import { TEST_PORT } from '@testing/backend'
import { eventually, see } from '@testing/screen'
import { expect, test } from 'vitest'

const MOBILE = 13800000001
const details = { realName: '王芳', userSex: 1, mobile: MOBILE, informationStrategy: 1 }
const unit = { enterpriseId: 'unit-3', businessDomainGateway: gatewayUrl('unit3', TEST_PORT) }

const seeSwitch = (name: string, isOn: boolean) =>
  eventually(() => expect(statesOfSwitches()).toMatchObject({ [name]: isOn }))

// Some services send codes and telephone numbers as numbers instead of texts.
test.each([
  ['/userinfoSettings', 'getUserDetailsByUserId', details, () => see('性别男')],
  ['/userprivilegeSetting', 'getUserDetailsByUserId', details, () => seeSwitch('个人信息搜集策略', true)],
  [
    '/enterpriseprivilege',
    'getEnterprisePrivilege',
    '{"phonePrivacyFlag":1,"locationPrivacyFlag":0}',
    () => seeSwitch('隐藏手机号', true),
  ],
  ['/accbind', 'login/list', [{ loginType: 5, loginName: 'union' }], () => see('解绑')],
  ['/trustmobiles', 'no request', undefined, () => see('138******01')],
])(
  'an account page shows its data even if the server sends a number instead of a text: %s',
  async (path, request, data, seeOutcome) => {
    const { backend, shell, open } = prepareAccount('wangfang', { mobile: MOBILE as never })
    const answer = backend.fetch
    backend.fetch = async (asked) =>
      asked.url.includes(request) ? Response.json({ status: 200, data }) : answer(asked)
    await open(path, unit)
    await seeOutcome()
    expect(shell.sent('setStorage')).toEqual([])
  },
)
