import type { Page } from 'playwright-core'
import type { DesktopGroup, DesktopScreen } from '../desktopScreens'

/** Opens a sample form of the form gallery. Shows it as on a desktop, with its fields filled in. */
const sample = (name: string) => async (page: Page) => {
  await page.getByLabel('Filled in').check()
  await page.getByRole('button', { name, exact: true }).click()
  await page.locator('#gallery-platform').selectOption('desktop')
  await page.locator('.fm-desktop').waitFor()
}
const form = (name: string): DesktopScreen => ({ name, path: '/gallery/', prepare: sample(name) })

const picker = (name: string, sampleName: string, key: string): DesktopScreen => ({
  name,
  path: '/gallery/',
  prepare: sample(sampleName),
  open: (page) =>
    page
      .locator(`.fm-desktop [data-id="${key}"]`)
      .locator('.chosen-box__add, .chosen-box__line, .opening-input input')
      .first()
      .click(),
})

export default {
  title: '桌面表单',
  screens: [
    ...['客户登记', '采购订单', '项目组', '工程立项', '派工计划', '回访计划'].map(form),
    picker('选择人员', '项目组', 'user_members'),
    picker('选择机构', '项目组', 'organ_branches'),
    picker('选择人员机构', '项目组', 'userorgan_copies'),
    picker('选择记录', '采购订单', 'businessinput_customer'),
    picker('选择地区', '售后登记', 'businessinput_area'),
    picker('选择目标', '售后登记', 'targetselect_target'),
    picker('选择应用', '派工计划', 'applicationSelect_units'),
    picker('选择企业', '派工计划', 'enterprise_partners'),
    picker('选择分组', '派工计划', 'businessgroup_lead'),
  ],
} satisfies DesktopGroup
