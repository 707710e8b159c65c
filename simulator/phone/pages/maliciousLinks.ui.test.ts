import { prepareMainModule } from '@testing/mainModule'
import {
  FOREIGN_GATEWAY,
  OWN_GATEWAY,
  createMaliciousLink,
  ATTACKER_VALUE,
  takesMoreThanIds,
} from '@testing/maliciousLinks'
import { prepareMemo } from '@testing/memorandum'
import { routeTables, smallModules } from '@testing/routeTables'
import { tap } from '@testing/screen'
import { prepareSmallModule } from '@testing/smallModule'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

/**
 * The tested routes of each module, with the buttons that an unsuspecting user would tap on the page. The
 * first test reports routes that are missing here. It cannot find pages that read their whole query: add
 * these by hand.
 */
const links: Record<string, Record<string, string[]>> = {
  main: {
    '/mobile': ['获取验证码'],
    '/hasAccountTheMobile': ['登录并绑定该账号'],
    '/devicesafe': ['通过短信验证身份'],
    '/devicesms': [],
  },
  enterprise: {
    '/createcompany': [],
    '/hascompany': ['进入单位'],
    '/createPersonalBusiness': [],
    '/createcompanysuccess': ['进入单位'],
    '/joinCompleteOrgan': ['下一步 （2/2）'],
    '/approval': [],
    '/edituserinfo': ['机构名称'],
    '/applyJoinUserInfo': ['填写完成'],
    '/fillUserInfo': ['填写完成'],
  },
  mobile: {
    '/enterpriseprivilege': [],
    '/outEnterpriseSearch': [],
    '/organmain': [],
    '/organdetail': [],
    '/organSearch': [],
    '/userdetail': [],
    '/schoolUserDetail': [],
    '/nonstaff/indexTop': [],
    '/nonstaff/nonStaffSearch': [],
    '/nonstaff/friend': [],
    '/nonstaff/newFriend': [],
    '/contactAdd': [],
    '/localEnterpriseDetail': [],
  },
  quorixMobile: {
    '/nativeload/addressBookAddCard': ['保存'],
    '/yqfk/inoutresult': [],
    '/yqfk/manualinout': [],
    '/nonstaff/detail': [],
    '/nonstaff/organDetail': [],
    '/organselect/mobile/noToken/:businessUrl/:enterpriseId/:enterpriseName': [],
    '/style/page/:styleId': [],
    '/style/businessdetails/:styleId/:instantRoute/:businessId/:t?': [],
    '/nativeload/recityfeedback': [],
    '/workmanager/workrecueillir/msgrelation': [],
    '/workmanager/worktarget/targetAdd/:type': [],
    '/workmanager/workrecueillir': [],
    '/workmanager/worktarget/targetDetail': [],
  },
  memorandum: {
    'daycalendar/:token': [],
    '/editMemorandumList/:curTab/:token': [],
  },
}

test('every page that reads a gateway, token or record from its URL is tested with malicious links', () => {
  for (const [module, routes] of Object.entries(routeTables)) {
    const found = routes.filter(takesMoreThanIds).map(({ path }) => path)
    expect.soft(Object.keys(links[module] ?? {}), module).toEqual(expect.arrayContaining(found))
  }
})

const OWN_CARDS = 'myEnterpriseCardListuser-wangfang'
const ownCard = { id: 'card-1', name: '王芳' }

function prepare(module: string) {
  const storage = new Map<string, unknown>([[OWN_CARDS, [ownCard]]])
  if (module === 'quorixMobile') return { storage, ...prepareMainModule('identity-wangfang', storage) }
  if (module === 'memorandum') return { storage, ...prepareMemo({ identityId: 'identity-wangfang' }) }
  return {
    storage,
    ...prepareSmallModule(smallModules[module]!, { identityId: 'identity-wangfang', storage }),
  }
}

/** Waits until the page has finished loading. */
async function settled() {
  await vi.dynamicImportSettled()
  for (let turn = 0; turn < 5; turn++) {
    await flushPromises()
    await new Promise((resolve) => setTimeout(resolve, 10))
  }
}

/**
 * Tests every link twice, with a foreign gateway and with the user's own gateway. The links also contain the
 * attacker's token, which the app could send to the user's own gateway.
 */
const lines = Object.entries(links).flatMap(([module, paths]) =>
  Object.entries(paths).flatMap(([path, taps]) =>
    [FOREIGN_GATEWAY, OWN_GATEWAY].map((gateway) => ({ module, path, taps, gateway })),
  ),
)

test.each(lines)(
  'a malicious link cannot send data to a foreign server ($module $path, $gateway)',
  async (line) => {
    const { module, path, taps, gateway } = line
    vi.spyOn(console, 'error').mockImplementation(() => {})
    const { backend, shell, storage, open } = prepare(module)
    await open(createMaliciousLink(module, path, gateway))
    await settled()
    for (const text of taps) {
      await tap(text)
      await settled()
    }

    expect(backend.requests.filter((request) => request.gateway === 'foreign')).toEqual([])
    const calls = shell.calls.map(({ payload }) => payload)
    expect(JSON.stringify([backend.requests, calls, [...storage]])).not.toContain(ATTACKER_VALUE)
    expect(JSON.stringify(Object.entries(sessionStorage))).not.toContain(ATTACKER_VALUE)
    expect(storage.get(OWN_CARDS)).toContainEqual(ownCard)
  },
)
