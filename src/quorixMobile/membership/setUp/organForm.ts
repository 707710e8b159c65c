import type { PickedContact } from '@/common/types/native'
import type { Auditor, OrganRecord } from '@/common/types/organs'

export const VISIBILITIES = [
  { text: '互联网可见', value: '1' },
  { text: '互联网不可见', value: '0' },
]
export const visibilityName = (flag?: string): string =>
  VISIBILITIES.find(({ value }) => value === flag)?.text ?? ''

export const newOrgan = (parentId: string, parentName?: string): OrganRecord => ({
  ...{ organName: '', organShortName: '', organType: '', organTypeName: '' },
  ...{ parentId, parentName, parentIdNames: '', orderNo: '', homepageWebUrl: '', homepageH5Url: '' },
  publicFlag: '0',
  publicFlagName: visibilityName('0'),
  auditGroupName: '审核群',
  auditUserList: [],
  autoAuditFlag: '0',
})

/**
 * Returns the fields that change when the user types an organisation's name. These are the name itself and
 * the name of the organisation's audit group (the people who review applications).
 */
export const nameAndAuditGroupName = (organName: string): OrganRecord => ({
  organName,
  auditGroupName: `审核群(${organName})`,
})

/**
 * Converts a person from the shell's picker to an auditor (a person who reviews applications). The shell and
 * the service use different field names, so the auditor has both.
 */
export const auditorOf = ({ id, name, userId, photo, mobile }: PickedContact): Auditor =>
  ({ id, identityId: id, name, userName: name, userId, photo, mobile }) as Auditor

type NamedAuditor = Auditor & { id?: string; name?: string }

export const auditorNamesText = (auditors: NamedAuditor[] | null | undefined): string =>
  (auditors ?? []).map(({ identityName, name, userName }) => identityName ?? name ?? userName).join(',')

export const auditorIds = (auditors: NamedAuditor[] | null | undefined): string[] =>
  (auditors ?? []).flatMap(({ identityId, id }) => identityId ?? id ?? [])

export function organFault({ organName, organTypeName, publicFlagName }: OrganRecord): string {
  if (!organName) return '请填写机构名称'
  if (!organTypeName) return '请选择机构类型'
  return publicFlagName ? '' : '请选择可见性设置'
}
