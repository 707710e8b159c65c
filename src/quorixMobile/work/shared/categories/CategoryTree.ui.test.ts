import { prepareMainModule } from '@testing/mainModule'
import { see, tap } from '@testing/screen'
import { expect, it, vi } from 'vitest'
import { targetCategories } from './categorySources'
import CategoryTree from './CategoryTree.vue'

it('the category "推荐" is offered even if the other categories cannot be loaded', async () => {
  const page = prepareMainModule()
  const onSelect = vi.fn()
  page.backend.failNext('findWorkCategoryTree', 500)
  await page.show(CategoryTree, { source: targetCategories(), showAll: true, show: true, onSelect })
  await see('加载失败')
  await tap('推荐')
  expect(onSelect).toHaveBeenLastCalledWith({ categoryId: 'all', categoryName: '推荐' })

  await tap('加载失败，点击重试')
  await see('行政事务')
  expect(page.backend.requestsTo('queryMenuListByCategoryId')).toEqual([])
  await tap('行政事务')
  await tap('用印申请')
  expect(onSelect.mock.lastCall).toMatchObject([{ menuId: 'menu-seal', categoryName: '行政事务' }])
})
