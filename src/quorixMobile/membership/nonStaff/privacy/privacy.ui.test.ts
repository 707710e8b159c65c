import { privacies } from '@simulator/data/alumni/privacy'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, tap } from '@testing/screen'
import { expect, test } from 'vitest'
import { getBusinessByCommand } from '@/quorixMobile/foundation/api/businessApi'

async function openPrivacy(prepare?: (page: ReturnType<typeof prepareMainModule>) => void) {
  const page = prepareMainModule('identity-zhaolei')
  prepare?.(page)
  await page.open('/nonstaff/privacyIndex?businessId=alumnus-zhaolei')
  return { ...page, stored: () => page.backend.db(privacies)['identity-zhaolei'] }
}

const isOn = (name: string) =>
  document.querySelector(`[role=switch][aria-label="${name}"]`)?.getAttribute('aria-checked') === 'true'

test.each(['queryMyPrivacy', 'queryPrivacyColumnList'])(
  'privacy settings cannot be changed before they have loaded (%s)',
  async (path) => {
    await openPrivacy(({ backend }) => backend.failNext(path, 500))
    await see('重新加载')
    expect(screenText()).not.toContain('好友可见')
    await tap('重新加载')
    await see('好友可见')
    expect(isOn('手机')).toBe(true)
  },
)

test('several quick changes of the privacy settings are all saved', async () => {
  const { backend, stored } = await openPrivacy()
  await see('手机')
  await Promise.all([tap('所在城市'), tap('从事行业'), tap('手机'), tap('所有人可见')])
  await eventually(() =>
    expect(stored()).toEqual({ encryptedSet: ['input_city', 'input_work'], visible: '0' }),
  )
  expect(backend.requestsTo('modifyIdentityPrivacy').length).toBeLessThan(4)

  prepareMainModule('identity-bob')
  const { data } = await getBusinessByCommand('alumnus', 'alumnus-lujia', 'alumnusCard')
  expect(JSON.parse(data?.businessData ?? '')).toMatchObject({ input_phone: '***', input_name: '陆佳' })
})

test('a privacy setting is switched back if the change cannot be saved', async () => {
  const { backend } = await openPrivacy()
  await see('手机')
  backend.failNext('modifyIdentityPrivacy', 500)
  await tap('手机')
  await eventually(() =>
    expect(backend.requestsTo('modifyIdentityPrivacy')).toMatchObject([{ body: { encryptedSet: [] } }]),
  )
  await eventually(() => expect(isOn('手机')).toBe(true))
})
