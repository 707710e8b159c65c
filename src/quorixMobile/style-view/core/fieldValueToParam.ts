import { isRecord } from '@/common/json'

type ToText = (value: unknown) => unknown

const entriesOf = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : [])
const joinList: ToText = (value) => (Array.isArray(value) ? value.join(',') : value)

const member =
  (name: string): ToText =>
  (value) =>
    (isRecord(value) ? value[name] : undefined) ?? ''

const joinEach =
  (textOf: (entry: Record<string, unknown>) => unknown): ToText =>
  (value) =>
    entriesOf(value).map(textOf).filter(Boolean).join(',')

const ids = joinEach(({ id }) => id)
const fileIds = joinEach(({ fileId, id }) => fileId || id)
const groupIds = joinEach(({ groupId }) => groupId)

const BY_TYPE = new Map<string, ToText>(
  Object.entries({
    date: joinList,
    time: joinList,
    select: joinList,
    checkbox: joinList,
    user: joinEach(({ identityId }) => identityId),
    organ: joinEach(({ organId }) => organId),
    userorgan: ids,
    businessinput: member('businessId'),
    businessobject: member('id'),
    thirdPlugins: member('businessId'),
    associationinput: joinEach(({ type, value }) => value && [type, value].join(':')),
    imageupload: fileIds,
    fileupload: fileIds,
    provinceCityArea: (value: unknown) => joinList(member('value')(value)),
    baiduMap: member('locationName'),
    board: joinEach(({ boardId }) => boardId),
    // Both spellings mean the same field type. Link settings contain the spelling `businessGroup`. Forms
    // contain the spelling `businessgroup`.
    businessGroup: groupIds,
    businessgroup: groupIds,
    applicationSelect: ids,
    enterprise: ids,
  }),
)

/**
 * Converts the value of a form field to a link parameter. An empty value becomes an empty text. A value whose
 * field type needs no conversion is returned unchanged.
 */
export function fieldValueToParam(type: string | undefined, value: unknown): unknown {
  if (type === 'switch') return value ? '1' : '0'
  if (!type || !value) return ''
  const toText = BY_TYPE.get(type)
  return toText ? toText(value) : value
}
