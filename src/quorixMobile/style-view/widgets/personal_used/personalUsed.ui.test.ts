import { item } from '@simulator/styleGallery/design'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, tap } from '@testing/screen'
import { widgetElementOf, openStylePage } from '@testing/stylePage'
import { expect, test } from 'vitest'
import type { CommonModule } from './commonModules'

async function openWidget(page = prepareMainModule()) {
  const opened = await openStylePage([item('personal_used', 'used', { jumpType: '1' })], { page })
  await see('管理')
  const saves = () =>
    opened.backend
      .requestsTo('saveModuleCommonUsed')
      .map(({ body }) => body as { moduleList: CommonModule[] })
  return { ...opened, saves }
}

const textsOf = (selector: string) =>
  [...(widgetElementOf('used')?.querySelectorAll(selector) ?? [])].map((one) => one.textContent)
const seeShortcuts = (...names: string[]) =>
  eventually(() => expect(textsOf('.wq-shortcut__name')).toEqual(names))
const isPickerOpen = () => screenText().includes('业务单元')

async function tick(name: string) {
  const box = await eventually(() => {
    const found = [...document.querySelectorAll<HTMLElement>('[role=checkbox]')].findLast((one) =>
      one.textContent.trim().startsWith(name),
    )
    if (!found) throw new Error(`No tick box says ${name}`)
    return found
  })
  box.click()
}

test("a shortcut to another unit opens with the user's identity in that unit", async () => {
  const { callbacks } = await openWidget()
  await tap('客户管理')
  await tap('费用报销')
  const sales = {
    componentId: 'app-sales',
    componentName: '客户管理',
    componentIcon: 'application-sales',
    componentType: '5',
  }
  expect(callbacks[0]).toEqual(['toSysApp', { jumpType: '1', appData: sales, params: {} }])
  expect(callbacks[1]).toMatchObject(['toSysApp', { appData: { identityId: 'identity-wangfang-trade' } }])
})

test('the badge of a shortcut changes when the number of open tasks changes', async () => {
  const { store } = await openWidget()
  expect(textsOf('.van-badge')).toEqual(['0'])
  store.setTaskSummaryInfo({ 'unit-1': { undoTaskCount: 120 } })
  await eventually(() => expect(textsOf('.van-badge')).toEqual(['99+']))
})

test('the user can select shortcuts in several lists and save them together', async () => {
  const { saves } = await openWidget()
  await tap('管理')
  await tap('添加到青禾科技有限公司')
  await tick('客户管理')
  await tap('业务单元')
  await tap('行政办公')
  await tick('用印申请')
  await tick('公司公告')
  await tap('业务视图')
  await tick('采购与入库')
  await tap('看板')
  await tap('我的')
  await tick('本季度重点工作')
  await tap('我关注的')
  await tick('安全隐患整改')
  await tap('确定')

  await seeShortcuts(
    '待办任务',
    '用印申请',
    '公司公告',
    '维保工单看板',
    '本季度重点工作',
    '安全隐患整改',
    '从线索到回款',
    '采购与入库',
    '费用报销',
  )
  expect(saves()).toHaveLength(1)
  expect(saves()[0]?.moduleList[0]).toMatchObject({ modelId: '2005' })
})

test('the selected shortcuts stay selected if saving fails', async () => {
  const { backend, saves } = await openWidget()
  await tap('管理')
  await tap('添加到远山贸易有限公司')
  await tick('外贸订单')
  await tap('看板')
  await tick('出运进度')
  const [asked] = backend.requestsTo('getMyApplicationDetailsListForIndex/identity-wangfang-trade')
  expect(asked).toMatchObject({ gateway: 'unit3', headers: { authorization: expect.any(String) as string } })
  expect(backend.requestsTo('getBoardList').map(({ gateway }) => gateway)).toEqual(Array(5).fill('business'))

  backend.failNext('saveModuleCommonUsed', 'dropped')
  await tap('确定')
  await see('稍后重试')
  expect(isPickerOpen()).toBe(true)
  await tap('确定')
  await eventually(() => expect(isPickerOpen()).toBe(false))
  expect(saves().at(-1)).toMatchObject({
    enterpriseId: 'unit-3',
    identityId: 'identity-wangfang-trade',
    moduleList: [
      { moduleId: 'app-finance' },
      { moduleId: 'app-orders', moduleImg: 'application-orders' },
      { moduleId: 'board-shipping' },
    ],
  })
})

test('the user can delete a second shortcut while the first one is still being deleted', async () => {
  const { backend } = await openWidget()
  await tap('管理')
  const release = holdNextResponse('shortcut-wangfang-3')
  await tap('删除维保工单看板')
  await tap('删除维保工单看板')
  await tap('删除待办任务')
  await seeShortcuts('客户管理', '维保工单看板', '从线索到回款', '费用报销')
  await release()
  await seeShortcuts('客户管理', '从线索到回款', '费用报销')
  expect(backend.requestsTo('deleteModuleCommonUsedById')).toHaveLength(2)

  backend.failNext('deleteModuleCommonUsedById', 'dropped')
  await tap('删除费用报销')
  await see('稍后重试')
  await seeShortcuts('客户管理', '从线索到回款', '费用报销')
})
