import { openForm, widget } from '@testing/form'
import { holdNextResponse } from '@testing/holdNextResponse'
import { screenText, see, tap } from '@testing/screen'
import { expect, test } from 'vitest'

const portal = { componentId: 'homeIndex', componentName: '门户首页', componentType: '99', desc: '桌面' }

const openPicker = async (options = {}) => {
  const form = await openForm([widget('applicationSelect', '应用', options)], { value: { 应用: [portal] } })
  await tap('门户首页')
  return form
}

test('the application picker stores the type of each selected item, such as a kanban board or a page', async () => {
  const form = await openPicker({ radioOrCheckbox: 'checkbox' })
  await tap('行政办公')
  await tap('返回')
  expect(form.events).toEqual([])

  await tap('门户首页')
  const taps =
    '设备维保 业务单元 客户管理 客户档案 业务视图 个人业务 我的客户跟进 看板 我关注的 安全隐患整改 页面 客户首页 确定'
  for (const text of taps.split(' ')) await tap(text)
  expect(form.api.models.应用).toEqual([
    portal,
    {
      componentId: 'app-assets',
      componentName: '设备维保',
      componentType: '5',
      componentIcon: 'application-assets',
    },
    {
      componentId: 'unit-sales-1-1',
      componentName: '客户档案',
      componentType: '2',
      componentIcon: 'application-sales',
    },
    { componentId: 'view-own-1', componentName: '我的客户跟进', componentType: '4' },
    { componentId: 'board-safety', componentName: '安全隐患整改', componentType: '3' },
    { componentId: 'custom-page-1', componentName: '客户首页', componentType: '6' },
  ])
})

test('a slow response does not replace the list of a newly selected application', async () => {
  await openPicker({ componentList: ['4', '2'] })
  const release = holdNextResponse('ChildrenTree')
  for (const text of ['客户管理', '全部', '行政办公']) await tap(text)
  await see('用印申请')
  await release()
  expect(screenText()).not.toContain('客户档案')
})

test('a picker that is limited to one application shows only the content of that application', async () => {
  const form = await openPicker({ componentList: ['2'], bindApp: { componentId: 'app-people' } })
  await tap('请假申请')
  expect(screenText()).not.toContain('全部')
  await tap('确定')
  expect(form.api.models.应用).toMatchObject([{ componentName: '请假申请' }])
  expect(form.backend.requestsTo('getMyMarketApplicationList')).toEqual([])
})

test('the user can continue loading a list after a failed request', async () => {
  const form = await openPicker({ componentList: ['5'] })
  await see('客户首页')
  form.backend.failNext('CustomizeList', 500)
  for (const text of ['加载更多', '加载失败，点击重试', '加载更多']) await tap(text)
  await see('我是有底线的')
  expect(form.backend.requestsTo('CustomizeList').map(({ query }) => query.pageNum)).toEqual([
    '1',
    '2',
    '2',
    '3',
  ])
})
