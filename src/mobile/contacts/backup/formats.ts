import { localUnitCards, othersCards, ownCards } from '@/common/contacts/cardStores'
import { isRecord } from '@/common/json'

/**
 * One list in a backup. `field` is its name in the backup. `store` is the place on the phone where the list
 * is kept.
 */
interface Part {
  field: string
  store: {
    read(userId: string): Promise<Record<string, unknown>[]>
    replace(userId: string, cards: Record<string, unknown>[]): Promise<void>
  }
  /** Returns whether a card is included in the backup. If omitted, all cards are. */
  keeps?: (card: Record<string, unknown>) => boolean
}

/**
 * The lists in each kind of backup, in the order in which they are restored: `file` is a backup file, `card`
 * a cloud backup of the contact cards, and `etps` a cloud backup of the units.
 * Never change the value of a `field`, because existing backups contain these names. Two of them are
 * misleading: `enterpriseCard` contains the user's own cards, and `myCard` the cards of other people.
 */
export const formats = {
  file: [
    { field: 'myCardData', store: ownCards },
    { field: 'otherCardData', store: othersCards },
    {
      field: 'enterpriseData',
      store: localUnitCards,
      keeps: ({ enterpriseName }) => Boolean(enterpriseName),
    },
  ],
  card: [
    { field: 'enterpriseCard', store: ownCards },
    { field: 'myCard', store: othersCards },
  ],
  etps: [{ field: 'enterprise', store: localUnitCards }],
} satisfies Record<string, Part[]>

export type BackupFormat = keyof typeof formats

/**
 * Creates a backup from the stored lists. Throws an error if a list cannot be read. Otherwise the backup
 * would be incomplete, and restoring it would delete the missing cards.
 */
export async function buildBackup(
  userId: string,
  format: BackupFormat,
): Promise<Record<string, Record<string, unknown>[]>> {
  const parts: Part[] = formats[format]
  const lists = await Promise.all(
    parts.map(async ({ field, store, keeps = () => true }) => [
      field,
      (await store.read(userId)).filter(keeps),
    ]),
  )
  return Object.fromEntries(lists) as Record<string, Record<string, unknown>[]>
}

/** Returns whether `content` has every list of this format, and each list contains only objects. */
export const isBackup = (
  content: unknown,
  format: BackupFormat,
): content is Record<string, Record<string, unknown>[]> =>
  isRecord(content) &&
  formats[format].every(({ field }) => {
    const list = content[field]
    return Array.isArray(list) && list.every(isRecord)
  })

/** Overwrites the stored lists with those of a backup. Check the backup with `isBackup` first. */
export async function restoreBackup(
  userId: string,
  format: BackupFormat,
  content: Record<string, Record<string, unknown>[]>,
): Promise<void> {
  const parts: Part[] = formats[format]
  for (const { field, store } of parts) await store.replace(userId, content[field] ?? [])
}
