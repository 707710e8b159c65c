/**
 * The fields of a card that contain lists of contacts, such as phone numbers. The page shows each list in its
 * own block.
 */
export type ContactField =
  | 'contactsPhone'
  | 'contactsMail'
  | 'contactsWX'
  | 'contactsQQ'
  | 'contactsCZ'
  | 'contactsWB'
  | 'contactsEnterprisePhone'

export interface ContactEntry {
  label: string
  value: string
}

export interface ContactKind {
  field: ContactField
  /** The label of a new entry. */
  label: string
  addText: string
  /** What a tap on the icon beside an entry does while the card is viewed. */
  action: 'call' | 'mail' | 'copy' | 'copyForWeChat'
  /** If set, the user can choose the label of each entry. Otherwise the entries are numbered. */
  hasOwnLabels?: true
}

const phones: ContactKind = {
  field: 'contactsPhone',
  label: '手机',
  addText: '添加电话',
  action: 'call',
  hasOwnLabels: true,
}

/** All kinds of contacts except those of the unit, in the order of the page. */
export const personalKinds: ContactKind[] = [
  phones,
  { field: 'contactsMail', label: '邮箱', addText: '添加邮箱', action: 'mail' },
  { field: 'contactsWX', label: '微信', addText: '添加微信号', action: 'copyForWeChat' },
  { field: 'contactsQQ', label: 'QQ', addText: '添加QQ号', action: 'copy' },
  { field: 'contactsCZ', label: '传真', addText: '添加传真', action: 'copy' },
  { field: 'contactsWB', label: '微博', addText: '添加微博', action: 'copy' },
]

export const unitPhones: ContactKind = {
  field: 'contactsEnterprisePhone',
  label: '单位电话',
  addText: '单位电话',
  action: 'call',
}

export const allKinds = [...personalKinds, unitPhones]

export const phoneLabels = ['手机', '住宅', '工作', '学校', '其他']
