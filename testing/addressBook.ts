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
  const page = await prepareSmallModule(mobileModule, { identityId: 'identity-wangfang', storage }).open(path)
  return {
    ...page,
    store,
    stored: (name: StoreName) => (storage.get(stores[name]) ?? []) as Card[],
  }
}
