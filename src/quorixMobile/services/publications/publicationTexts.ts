import { readJsonList, readJsonRecord } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { PublishAttachmentItem, PublishBasicRecord } from './publicationApi'

type Record = Partial<PublishBasicRecord>

/**
 * Shortens a long name. A name with `limit` or more characters is cut after `kept` characters and gets "..."
 * at its end. The dots are added even if no character was removed.
 */
const shortened = (limit: number, kept: number) => (name?: string | null) =>
  name && name.length >= limit ? `${name.slice(0, kept)}...` : (name ?? '')

export const shortenPublisherForList = shortened(10, 10)
export const shortenPublisherForDetails = shortened(12, 13)

/** Returns the file id of the cover picture, or an empty text if there is none. */
export const coverIdOf = ({ extendsJson }: Record): string =>
  asText(readJsonRecord(extendsJson)?.bulletin_cover)

export const attachmentsOf = ({ publishAttachment }: Record): PublishAttachmentItem[] =>
  (readJsonList<PublishAttachmentItem | null>(publishAttachment) ?? []).filter((item) => item !== null)
