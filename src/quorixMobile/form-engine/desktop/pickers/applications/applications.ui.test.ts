import { openForm, setDefaultFormShell, widget } from '@testing/form'
import { holdNextResponse } from '@testing/holdNextResponse'
import { eventually, screenText, see, seeToast, tap, typeInto } from '@testing/screen'
import { expect, test } from 'vitest'

setDefaultFormShell('desktop')

const portal = { componentId: 'homeIndex', componentName: '门户首页', componentType: '99' }

async function openPicker(options = {}) {
  const bindUnit = { menuId: 'menu-repair' }
  const form = await openForm([widget('applicationSelect', '应用', { bindUnit, ...options })], {
    value: { 应用: [portal] },
  })
  await tap('添加应用')
  return form
}
const tapAll = async (texts: string) => {
  for (const text of texts.split(' ')) await tap(text)
}

test('the application picker keeps the order in which items were selected', async () => {
  const form = await openPicker({ radioOrCheckbox: 'checkbox' })
  await tapAll('设备维保 业务单元 客户公海 回款计划 业务视图 个人业务视图模板 客户往来模板')
  await tapAll('看板 我关注的工作板 安全隐患整改 页面 门户首页 电梯首页')
  await see('已选择6项')
  await tap('确定')
  const componentIcon = 'application-sales'
  const skip = { componentSkipOpenType: '4' }
  expect(form.api.models.应用).toEqual([
    {
      componentId: 'app-assets',
      componentName: '设备维保',
      componentType: '5',
      componentIcon: 'application-assets',
    },
    {
      componentId: 'unit-sales-1-3',
      componentName: '客户公海',
      componentType: '2',
      componentIcon,
      ...skip,
      componentSkipArgs: { menuId: 'menu-customer', isPublic: '1' },
    },
    // The arguments of this business unit are not valid JSON, so they are not stored.
    { componentId: 'unit-sales-2-2', componentName: '回款计划', componentType: '2', componentIcon, ...skip },
    {
      componentId: 'template-view',
      componentName: '客户往来模板',
      componentType: '4',
    },
    { componentId: 'board-safety', componentName: '安全隐患整改', componentType: '3' },
    { componentId: 'repair-page-1', componentName: '电梯首页', componentType: '6', menuId: 'menu-repair' },
  ])
})

test('in a single choice, a second pick replaces the first, even from another tab', async () => {
  const form = await openPicker()
  await tapAll('设备维保 设备维保')
  await seeToast('该应用已添加！')
  await see('已选择1项')
  await tap('移除设备维保')
  await see('已选择0项')
  await tapAll('设备维保 看板 紧急抢修 确定')
  expect(form.api.models.应用).toMatchObject([{ componentId: 'board-urgent' }])

  await tapAll('添加应用 清空 确定')
  expect(form.api.models.应用).toEqual([])
})

test('the application picker loads each list of kanban boards only once', async () => {
  const form = await openPicker({ componentList: ['4', '1'] })
  await see('本季度重点工作')
  await typeInto('请输入要搜索的内容', '抢修')
  document.querySelector<HTMLFormElement>('form[role=search]')?.requestSubmit()
  await eventually(() => expect(screenText()).not.toContain('本季度重点工作'))
  expect(screenText()).toContain('紧急抢修')
  await tapAll('我的工作板 最近使用的工作板')
  await see('本季度重点工作')
  expect(form.backend.requestsTo('getMyLastestOperateBoardList')).toHaveLength(1)
})

test('a slow response does not replace the list of a newly selected application', async () => {
  await openPicker({ componentList: ['2'] })
  await see('客户档案')
  const release = holdNextResponse('ChildrenTree')
  await tapAll('行政办公 人事服务')
  await see('请假申请')
  await release()
  expect(screenText()).not.toContain('用印申请')
})

test('changing the number of rows per page shows the first page again', async () => {
  const form = await openPicker({ componentList: ['5'], bindUnitType: '2' })
  await see('共 40 条')
  await tap('5')
  await see('幕墙统计页')
  document.querySelector<HTMLElement>('.el-pagination .el-select__wrapper')?.click()
  await tap('27条/页')
  await see('电梯首页')
  const asked = form.backend.requestsTo('queryMenuWebDetailsList').map(({ query }) => query)
  expect(asked).toMatchObject([{ pageNum: '1' }, { pageNum: '5' }, { pageNum: '1', pageSize: '27' }])
})
