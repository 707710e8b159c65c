import type { LoginInfo, NativeUserInfo } from '@/common/types/user'
import { mobileModule } from '@/mobile/module'
import { prepareSmallModule } from './smallModule'

const stores = {
  cards: 'myNewCardList1user-wangfang',
  ownCards: 'myEnterpriseCardListuser-wangfang',
  units: 'myLocalEnterpriseListuser-wangfang',
}

type StoreName = keyof typeof stores
type Card = Record<string, unknown>

/**
 * Opens a page of the address book. The signed-in user is 王芳. `cards` are the entries of her address book,
 * which are stored on her phone.
 */
export async function openAddressBook(
  path: string,
  cards: Partial<Record<StoreName, Card[]>> = {},
  storage = new Map<string, unknown>(),
) {
  const store = (name: StoreName, list: unknown) => storage.set(stores[name], list)
  for (const [name, list] of Object.entries(cards)) store(name as StoreName, list)
  const native: NativeUserInfo = {}
  const situation = { identityId: 'identity-wangfang', storage, native }
  const page = await prepareSmallModule(mobileModule, situation).open(path)
  return {
    ...page,
    /** Makes the native app return another user, as if somebody else had signed in. */
    signIn: (loginInfo: LoginInfo) => void Object.assign(native, { loginInfo }),
    store,
    stored: (name: StoreName) => (storage.get(stores[name]) ?? []) as Card[],
  }
}
