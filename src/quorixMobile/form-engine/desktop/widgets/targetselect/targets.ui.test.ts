import { customerLinkValue } from '@simulator/data/menus/customerRecords'
import { openForm, setDefaultFormShell, widget } from '@testing/form'
import { eventually, inputOf, see, seeToast, screenText, tap, typeInto } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'

setDefaultFormShell('desktop')

const list = [
  widget('businessinput', '客户'),
  widget('targetselect', '目标', {
    placeholder: '请选择目标',
    queryBaseKeys: { parentBusinessKey: '客户' },
  }),
]
const CUSTOMER = { 客户: customerLinkValue(11) }
const STORED = [{ targetId: 'plan-11-1', targetName: '需求与方案' }]

const levels = ({ backend }: Awaited<ReturnType<typeof openForm>>) =>
  backend.requestsTo('/item/query/tree').map(({ body }) => body)

const search = (conditions: object = {}) => ({
  ...{ currentModuleId: '', headerUsersList: [], partUsersList: [], targerItemId: '' },
  ...{ rootItemId: 'customer-11', itemName: '', leaderList: [], partyList: [] },
  ...conditions,
})

const startSearch = () => document.querySelector<HTMLElement>('.target-search [type=submit]')!.click()

/**
 * Clicks an input that opens a dialog. Waits until the new dialog has replaced the one that is still fading
 * out.
 */
async function press(placeholder: string) {
  inputOf(placeholder).click()
  await flushPromises()
}

it('a selected target is stored with the names of its parent targets', async () => {
  const form = await openForm(list, { value: { 目标: '' } })
  await press('请选择目标')
  await seeToast('请选择关联业务')

  form.api.setData(CUSTOMER)
  await press('请选择目标')
  await see('【宁波甬舟船舶配件有限公司】目标选择')
  // The first level is expanded automatically. The response already contains the children of one row.
  await see('导入历史数据')
  await see('编写方案并评审')
  expect(levels(form)).toEqual([search(), { rootItemId: 'customer-11', parentItemId: 'plan-11-1' }])

  await tap('验收与回款')
  await tap('确定')
  expect((await form.api.getData()).目标).toEqual([{ targetId: 'plan-11-3', targetName: '验收与回款' }])

  await press('请选择目标')
  await tap('管理员培训')
  await tap('确定')
  const targetName = '宁波甬舟船舶配件管理系统上线 / 实施与培训 / 管理员培训'
  expect((await form.api.getData()).目标).toEqual([{ targetId: 'plan-11-2-3', targetName }])
})

it('the user can search targets by name and by the person in charge', async () => {
  const form = await openForm(list, { value: { ...CUSTOMER, 目标: STORED } })
  await press('请选择目标')
  await see('导入历史数据')
  await press('请选择负责人')
  // The tree of targets also contains the name 李强, so the row is searched in the second dialog.
  await eventually(() => {
    const [, people] = document.querySelectorAll('.picker-dialog')
    const names = [...people!.querySelectorAll<HTMLElement>('*')]
    names.findLast(({ textContent }) => textContent === '李强')!.click()
  })
  await tap('确定')
  await eventually(() => expect(inputOf('请选择负责人').value).toBe('李强'))
  await typeInto('请输入目标名称', '培训')
  startSearch()
  await eventually(() => expect(screenText()).not.toContain('导入历史数据'))
  expect(levels(form)).toContainEqual(search({ itemName: '培训', leaderList: ['identity-liqiang'] }))

  await tap('重置')
  expect(inputOf('请选择负责人').value).toBe('')
  startSearch()
  await see('导入历史数据')
  const lastSearch = () => levels(form).findLast((body) => 'itemName' in (body as object))
  await eventually(() => expect(lastSearch()).toEqual(search()))

  await tap('管理员培训')
  await tap('取消')
  expect((await form.api.getData()).目标).toEqual(STORED)

  await press('请选择目标')
  await see('导入历史数据')
  document.querySelector<HTMLElement>('.picker-frame .el-tag__close')!.click()
  await tap('确定')
  expect((await form.api.getData()).目标).toEqual([])
})
