import { expect } from 'vitest'
import { see, seeNo, test } from './driver/journey'
import { drag, openDesigner, place } from './driver/sceneDesigner'

test('an administrator can add types of records to a new diagram by dragging them', async ({ tab, site }) => {
  await openDesigner(tab, site.url, 'kind=7&style=2')
  const item = (name: string) => tab.locator('.palette-item', { hasText: name })
  const merged = tab.locator('.merged-menu')
  const mergedNames = () => merged.locator('.node-title__name').allTextContents()

  await tab.getByLabel('缩小').click()
  await tab.getByLabel('缩小').click()
  await see(tab, '80%')
  await tab.getByText('跟进', { exact: true }).click()
  await drag(tab, item('拜访记录'), { x: 850, y: 300 })
  // At any zoom, the mouse must hold the node at the same point.
  await expect
    .poll(async () => {
      const box = await place(tab, '拜访记录').boundingBox()
      return box && [Math.round(box.x), Math.round(box.y)]
    })
    .toEqual([740, 220])

  await tab.getByText('特殊组件', { exact: true }).click()
  await drag(tab, item('聚合业务单元'), { x: 560, y: 650 })
  await place(tab, '合').waitFor()
  await tab.getByText('业务单元', { exact: true }).first().click()
  await tab.getByText('成交', { exact: true }).click()
  const list = await tab.locator('[data-menu-list]').boundingBox()
  const upperEdge = { x: (list?.x ?? 0) + 60, y: (list?.y ?? 0) + 8 }
  await drag(tab, item('订单'), upperEdge)
  await expect.poll(mergedNames).toEqual(['订单'])
  await drag(tab, item('产品'), upperEdge)
  await expect.poll(mergedNames).toEqual(['产品', '订单'])
  await merged.last().hover()
  await drag(tab, merged.last().getByTitle('拖动排序'), upperEdge)
  await expect.poll(mergedNames).toEqual(['订单', '产品'])

  await tab.getByText('特殊组件', { exact: true }).click()
  await drag(tab, item('业务分类按钮'), { x: 600, y: 120 })
  await place(tab, '主视图').click({ button: 'right' })
  await tab.getByText('复制视图').click()
  await see(tab, '复制成功')
  await place(tab, '业务分类按钮').click()
  await seeNo(tab, '拜访记录')
  await place(tab, '业务分类按钮').click({ button: 'right' })
  await tab.getByText('粘贴视图').click()
  await tab.getByText('确定覆盖').click()
  await place(tab, '拜访记录').waitFor()
  await expect.poll(mergedNames).toEqual(['订单', '产品'])
})
