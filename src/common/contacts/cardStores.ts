import { changeStored, readStored, replaceStored } from '../use/changeStored'

/**
 * A unit that the user has saved in the address book on this phone. A stored card may have more fields. They
 * are kept when the card is changed.
 */
export interface LocalUnitCard extends StoredCard {
  enterpriseName?: string
  /** The id of the registered unit to which this card is linked. */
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
  /** The file id of the picture, not its address. */
  pictureId?: string
  remark?: string
  /** The name of the user's role in the unit, such as 工作人员. */
  dataSourceName?: string
  organName?: string
  organPath?: string
  /** Written when somebody joins or creates a unit. No page reads it. */
  showId?: string
  /** "1": pinned. */
  top?: string
  /** "1": a favourite. */
  like?: string
}

/**
 * A person's business card in the address book on this phone. The page that edits such cards uses many more
 * fields.
 */
export interface AddressBookCard extends StoredCard {
  name?: string
  enterpriseName?: string
  /** The file id of the card's picture. Null after the user has removed the picture. */
  cardPhoto?: string | null
  /** The number of the card's design. Without a design, the card is shown as a picture. */
  styleIndex?: string
  like?: string
  phone?: string
  contactsPhone?: { label: string; value: string }[]
  create_userId?: string
}

interface StoredCard {
  /** The time when the card was created, in milliseconds. */
  id?: string
  /**
   * The time when the card was last opened or changed, in milliseconds. Empty after the user has removed the
   * card from the recent list.
   */
  openTime?: string
  [field: string]: unknown
}

/**
 * Thrown if a card cannot be saved, for example because its name is already taken. The message can be shown
 * to the user.
 */
export class CardRefusal extends Error {}

const nowText = () => String(Date.now())

function unusedId(cards: StoredCard[]): string {
  let id = Date.now()
  while (cards.some((card) => card.id === String(id))) id += 1
  return String(id)
}

/**
 * Identifies a stored card, either by its `id` or by the whole card as it was read. Old cards have no `id`,
 * so they are found by their content.
 */
type Named<Card> = string | Card

function indexOf<Card extends StoredCard>(cards: Card[], named: Named<Card>): number {
  const id = typeof named === 'string' ? named : named.id
  if (id) return cards.findIndex((card) => card.id === id)
  const content = JSON.stringify(named)
  return cards.findIndex((card) => JSON.stringify(card) === content)
}

/**
 * Creates the functions that read and change one kind of card in the shell's storage. Each user has a
 * separate list, oldest card first.
 * If two pages change the list at the same time, `changeStored` makes sure that no change is lost. All
 * functions fail with a `StorageFailure` if the shell does not respond.
 */
function cardStore<Card extends StoredCard>(prefix: string, refuseNew?: (card: Card, cards: Card[]) => void) {
  const keyOf = (userId: string) => prefix + userId

  /** Replaces one card. It keeps its position in the list. */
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
     * Returns the card as it is stored now, or undefined if it was deleted.
     * If an old card has no `id`, adds one. Otherwise, the pages that edit cards would not recognise the card
     * and would save it a second time.
     */
    find: async (userId: string, card: Named<Card>): Promise<Card | undefined> => {
      const cards = await readStored<Card>(keyOf(userId))
      const found = cards[indexOf(cards, card)]
      if (!found || found.id) return found
      return change(userId, found, (stored, all) => ({ ...stored, id: unusedId(all) }))
    },

    /** Adds a card with a new `id`, even if the same card is already stored. */
    append: (userId: string, card: Card) => append(userId, card),

    /**
     * Adds a card that has no `id`, or replaces the stored card that has the same `id`. Sets `openTime` to
     * now. Resolves with the stored card; fails with a `CardRefusal` if the card cannot be saved.
     */
    save: (userId: string, card: Card) => {
      const opened = { ...card, openTime: nowText() }
      return card.id ? change(userId, card.id, () => opened) : append(userId, opened, refuseNew)
    },

    /** Changes the whole list of cards in one step. */
    edit: (userId: string, change: (cards: Card[]) => Card[]) => changeStored<Card>(keyOf(userId), change),

    /**
     * Overwrites the stored list, even if it is unreadable. Only for restoring a backup after the user has
     * confirmed.
     */
    replace: (userId: string, cards: Card[]) => replaceStored(keyOf(userId), cards),

    /** Changes only the given fields of a card. Another page may have changed the other fields meanwhile. */
    changeFields: (userId: string, card: Named<Card>, fields: Partial<Card>) =>
      change(userId, card, (stored) => ({ ...stored, ...fields })),

    /** Deletes one card. Does nothing if the card no longer exists. */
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

/**
 * The units that the user has saved in the address book on this phone. `save` rejects a new unit if another
 * one has the same name.
 */
export const localUnitCards = cardStore<LocalUnitCard>('myLocalEnterpriseList', refuseSameName)
/** The business cards of other people that the user has saved on this phone. */
export const othersCards = cardStore<AddressBookCard>('myNewCardList1')
/** The user's own business cards, saved on this phone. */
export const ownCards = cardStore<AddressBookCard>('myEnterpriseCardList')
