import { changeStored, readStored, replaceStored } from '../use/changeStored'

/** A unit that the user has noted down on this phone. Fields unknown here are carried along. */
export interface LocalUnitCard extends StoredCard {
  enterpriseName?: string
  /** The unit on the platform that the card is linked to. */
  enterpriseId?: string
  relationEnterpriseName?: string
  enterpriseCategory?: string
  enterpriseCategoryName?: string
  businessDomainGateway?: string
  /** "1": the user belongs to the linked unit. */
  isWorker?: string
  phoneNumber?: string
  /** Province and city, joined by "/". */
  city?: string
  cityCode?: string
  /** A file id. */
  pictureId?: string
  remark?: string
  /** What the user is in the unit. */
  dataSourceName?: string
  organName?: string
  organPath?: string
  /** Written by those who join or create a unit, and read by nobody. */
  showId?: string
  /** "1": pinned. */
  top?: string
  /** "1": a favourite. */
  like?: string
}

/** A person's business card. Its editor knows many more fields. */
export interface AddressBookCard extends StoredCard {
  name?: string
  enterpriseName?: string
  /** A file id; null once the picture was removed. */
  cardPhoto?: string | null
  /** The design; without one the card is a picture. */
  styleIndex?: string
  like?: string
  phone?: string
  contactsPhone?: { label: string; value: string }[]
  create_userId?: string
}

interface StoredCard {
  /** The time of its making, in milliseconds. */
  id?: string
  /** When it was last opened or changed, in milliseconds; empty once cleared from the recent list. */
  openTime?: string
  [field: string]: unknown
}

/** A save that the store refuses. The message is for the user. */
export class CardRefusal extends Error {}

const nowText = () => String(Date.now())

function unusedId(cards: StoredCard[]): string {
  let id = Date.now()
  while (cards.some((card) => card.id === String(id))) id += 1
  return String(id)
}

/** Names a stored card: its `id`, or the card as it was read. An old one without an `id` is known by its content. */
type Named<Card> = string | Card

function indexOf<Card extends StoredCard>(cards: Card[], named: Named<Card>): number {
  const id = typeof named === 'string' ? named : named.id
  if (id) return cards.findIndex((card) => card.id === id)
  const content = JSON.stringify(named)
  return cards.findIndex((card) => JSON.stringify(card) === content)
}

/**
 * The cards of one kind in the shell's storage, a list for each user, in the order of their making. Each change is
 * one step of `changeStored`, so that no other is lost. All fail with a `StorageFailure` if the shell does not answer.
 */
function cardStore<Card extends StoredCard>(prefix: string, refuseNew?: (card: Card, cards: Card[]) => void) {
  const keyOf = (userId: string) => prefix + userId

  /** The card keeps its place. */
  async function change(userId: string, named: Named<Card>, next: (card: Card, cards: Card[]) => Card) {
    let changed: Card | undefined
    await changeStored<Card>(keyOf(userId), (stored) => {
      const at = indexOf(stored, named)
      if (at < 0) throw new CardRefusal('保存失败')
      return stored.map((card, index) => (index === at ? (changed = next(card, stored)) : card))
    })
    return changed as Card
  }

  async function append(userId: string, card: Card, check?: typeof refuseNew) {
    const cards = await changeStored<Card>(keyOf(userId), (stored) => {
      check?.(card, stored)
      return [...stored, { ...card, id: unusedId(stored) }]
    })
    return cards[cards.length - 1] as Card
  }

  return {
    read: (userId: string) => readStored<Card>(keyOf(userId)),

    /**
     * The card as it is stored now, if it still is. An old one without an `id` gets one: the pages that edit a card
     * know it by nothing else, and would add it a second time.
     */
    find: async (userId: string, card: Named<Card>): Promise<Card | undefined> => {
      const cards = await readStored<Card>(keyOf(userId))
      const found = cards[indexOf(cards, card)]
      if (!found || found.id) return found
      return change(userId, found, (stored, all) => ({ ...stored, id: unusedId(all) }))
    },

    /** Adds a card whatever is stored, and gives it an `id` of its own. */
    append: (userId: string, card: Card) => append(userId, card),

    /**
     * Stores a new card, or the whole of one that has an `id`, as opened just now. Resolves with the stored card;
     * fails with a `CardRefusal`.
     */
    save: (userId: string, card: Card) => {
      const opened = { ...card, openTime: nowText() }
      return card.id ? change(userId, card.id, () => opened) : append(userId, opened, refuseNew)
    },

    /** Several cards in one step. */
    edit: (userId: string, change: (cards: Card[]) => Card[]) => changeStored<Card>(keyOf(userId), change),

    /** Overwrites the store, even an unreadable one: for a restore that the user has confirmed. */
    replace: (userId: string, cards: Card[]) => replaceStored(keyOf(userId), cards),

    /** Changes only these fields, and keeps what others have written in the meantime. */
    changeFields: (userId: string, card: Named<Card>, fields: Partial<Card>) =>
      change(userId, card, (stored) => ({ ...stored, ...fields })),

    /** Takes one card away, and none if it is gone already. */
    remove: (userId: string, card: Named<Card>) =>
      changeStored<Card>(keyOf(userId), (stored) => {
        const at = indexOf(stored, card)
        return stored.filter((_, index) => index !== at)
      }),
  }
}

function refuseSameName({ enterpriseName }: LocalUnitCard, cards: LocalUnitCard[]) {
  if (cards.some((card) => card.enterpriseName === enterpriseName))
    throw new CardRefusal('本地已存在同名单位，无法保存')
}

export const localUnitCards = cardStore<LocalUnitCard>('myLocalEnterpriseList', refuseSameName)
export const othersCards = cardStore<AddressBookCard>('myNewCardList1')
export const ownCards = cardStore<AddressBookCard>('myEnterpriseCardList')
