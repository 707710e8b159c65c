/** The subjects of the product, in the order in which people who are new to it should see them. */
export const subjects = {
  portals: '门户',
  records: '业务',
  approvals: '审批',
  work: '工作',
  scenes: '场景',
  memos: '备忘录',
  contacts: '通讯录',
  units: '单位',
  account: '账号',
  services: '服务',
  parts: '部件',
}

export type Subject = keyof typeof subjects
