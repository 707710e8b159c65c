import { acceptanceMenu, acceptanceRecords } from './acceptances'
import { archivedCustomerRecords, customerRecords } from './customerRecords'
import { archiveMenu, customerMenu, followUpForm } from './customers'
import { plainButtons } from './sampleButtons'
import { form, widget, type SampleForm } from './sampleForm'
import { systemColumn, type SampleMenu, type SampleRecord } from './sampleMenu'
import { sealMenu, sealRecords } from './seals'
import { visitMenu, visitRecords, workMenu } from './visits'

const feedbackMenu = (menuId: string, menuName: string): SampleMenu => ({
  meta: { menuId, menuName, instantRoute: 'feedback' },
  titleKey: 'textarea_content',
  form: form([widget('textarea_content', '内容', { required: true, placeholder: `请输入${menuName}内容` })]),
  columns: [systemColumn('identity_id', '填写人'), systemColumn('create_date', '时间')],
  buttons: plainButtons,
})

/** Every request for it is refused with status 403. */
export const CLOSED_MENU_ID = 'menu-closed'

/** A record is looked for in this order, so the archive is filled only when it is needed. */
export const menus: SampleMenu[] = [
  customerMenu,
  visitMenu,
  sealMenu,
  workMenu,
  acceptanceMenu,
  feedbackMenu('menu-comment', '评论'),
  feedbackMenu('menu-daily', '拜访日报'),
  feedbackMenu('menu-weekly', '销售周报'),
  feedbackMenu('menu-notice', '通知'),
  archiveMenu,
]

/** Newest first; made when a menu's records are first asked for. */
export const sampleRecords: Record<string, (() => SampleRecord[]) | undefined> = {
  'menu-customer': customerRecords,
  'menu-visit': visitRecords,
  'menu-seal': sealRecords,
  'menu-acceptance': acceptanceRecords,
  'menu-archive': archivedCustomerRecords,
}

/** The forms that configurable buttons open. */
export const dynamicForms: Record<string, SampleForm> = { 'form-follow-up': followUpForm }
