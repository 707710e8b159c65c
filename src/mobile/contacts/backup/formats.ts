import { localUnitCards, othersCards, ownCards } from '@/common/contacts/cardStores'
import { isRecord } from '@/common/json'

/** A store as a backup knows it. */
interface Part {
  field: string
  store: {
    read(userId: string): Promise<Record<string, unknown>[]>
    replace(userId: string, cards: Record<string, unknown>[]): Promise<void>
  }
  /** Which cards are worth keeping; all of them, when absent. */
  keeps?: (card: Record<string, unknown>) => boolean
}

/**
 * The formats that users have backups in, field by field in the order in which they are restored. In the cloud,
 * `enterpriseCard` holds the user's own cards and `myCard` those of others.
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

/** Read anew from the stores. Fails if one of them cannot be read: a backup that lacks cards would cost them. */
export async function buildBackup(userId: string, format: BackupFormat) {
  const parts: Part[] = formats[format]
  const lists = await Promise.all(
    parts.map(async ({ field, store, keeps = () => true }) => [
      field,
      (await store.read(userId)).filter(keeps),
    ]),
  )
  return Object.fromEntries(lists) as Record<string, Record<string, unknown>[]>
}

/** Whether it holds every list of the format, and in them nothing but records. */
export const isBackup = (
  content: unknown,
  format: BackupFormat,
): content is Record<string, Record<string, unknown>[]> =>
  isRecord(content) &&
  formats[format].every(({ field }) => {
    const list = content[field]
    return Array.isArray(list) && list.every(isRecord)
  })

/** Puts the backup in the place of what is stored. Check it first. */
export async function restoreBackup(
  userId: string,
  format: BackupFormat,
  content: Record<string, Record<string, unknown>[]>,
) {
  const parts: Part[] = formats[format]
  for (const { field, store } of parts) await store.replace(userId, content[field] ?? [])
}
