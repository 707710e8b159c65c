import { readJsonList, readJsonRecord } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { PublishAttachmentItem, PublishBasicRecord } from './publicationApi'

type Record = Partial<PublishBasicRecord>

/** A name of `limit` characters or more is cut, and marked as cut even if nothing of it is missing. */
const shortened = (limit: number, kept: number) => (name?: string | null) =>
  name && name.length >= limit ? `${name.slice(0, kept)}...` : (name ?? '')

export const rowPublisher = shortened(10, 10)
export const detailPublisher = shortened(12, 13)

/** The file id of the cover picture; empty without one. */
export const coverOf = ({ extendsJson }: Record) => asText(readJsonRecord(extendsJson)?.bulletin_cover)

export const attachmentsOf = ({ publishAttachment }: Record) =>
  (readJsonList<PublishAttachmentItem | null>(publishAttachment) ?? []).filter((item) => item !== null)
