import type { BusinessButton } from '@/quorixMobile/foundation/types/button'

/**
 * The categories of a record's buttons: for tasks and workflows, for comments and reports, and for related
 * records.
 */
export const FLOW = { categoryId: 'BTN_CATEGORY_0002' }
export const REPORT = { categoryId: 'BTN_CATEGORY_0003' }
export const RELATION = { categoryId: 'BTN_CATEGORY_0004' }

/**
 * The icons that an administrator has chosen for buttons, by button name. Only needed if the button's action
 * has no icon of its own.
 */
const DESIGNED_GLYPHS: Record<string, string | undefined> = {
  发起流程: 'status-jinxingzhong',
  撤销流程: 'undo',
  流程图: 'workflow',
  已读人员: 'user',
  更多关联: 'link',
  邀请同事: 'user',
  登记跟进: 'phone',
  设为重点: 'star',
  改约时间: 'clock',
  导出: 'download',
  移交: 'open',
  催办: 'icon',
}

function designedStyle(buttonName: string) {
  const buttonIcon = DESIGNED_GLYPHS[buttonName]
  return buttonIcon ? { buttonStyleJson: JSON.stringify({ buttonIcon }) } : {}
}

type Details = Partial<BusinessButton> & { settings?: object }

export const button = (
  buttonId: string,
  buttonName: string,
  { settings, ...details }: Details = {},
): BusinessButton => ({
  id: `button-${buttonId}-${buttonName}`,
  buttonId,
  buttonName,
  categoryId: 'BTN_CATEGORY_0001',
  forbiddenFlag: '0',
  publicFlag: '1',
  buttonArgs: settings ? JSON.stringify(settings) : '',
  beforeTriggerSwitch: '0',
  afterTriggerSwitch: '0',
  afterRequestMethod: '0',
  ...designedStyle(buttonName),
  ...details,
})

/**
 * Creates the settings of the request that a button sends. `operation` is the name of one of the operations
 * in `gateways/services/configured.ts`. The request type "2" means POST.
 */
export function buttonRequest(operation: string, webRequestType = '2') {
  const url = `/erp/business/auth/custom/${operation}`
  return { h5RequestUrl: url, webRequestUrl: url, webRequestType }
}

export const editButtons = [button('1007', '取消'), button('1001', '保存')]

export const flowButtons = [
  button('1004', '发起流程', { ...FLOW, settings: { command: 'start' } }),
  button('1090', '撤销流程', FLOW),
  button('1011', '流程图', FLOW),
]

/** The buttons that users need to add, open and edit a record. */
export const plainButtons = {
  list: { listRecord: [button('0000', '更多')], listRT: [button('204', '新增')] },
  detail: [button('1002', '编辑'), button('1015', '分享')],
  create: [button('1000', '保存')],
}

/** The buttons for a list of child records. This list is displayed on the page of the parent record. */
export const childSectionButtons = [
  button('10002', '关联已有'),
  button('10003', '新增'),
  button('10006', '解除关联'),
  button('10007', '删除'),
]
