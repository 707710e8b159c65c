import { savedSearches } from '@simulator/data/workLabels'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, tap } from '@testing/screen'
import { chooseOnWheels } from '@testing/wheels'
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive, type Component } from 'vue'
import { filterQuery } from '../../core/filterQuery'
import type { WorkFilter } from '../../types/filter'
import TargetFilterPanel from './TargetFilterPanel.vue'
import WorkFilterSheet from './WorkFilterSheet.vue'

let page: ReturnType<typeof prepareMainModule>
beforeEach(() => void (page = prepareMainModule()))

async function host<Own extends object>(filter: Component, own: Own) {
  const props = reactive({
    show: true,
    'onUpdate:show': (show: boolean) => void (props.show = show),
    onSearchConfirm: vi.fn(),
    ...own,
  }) as Own & { show: boolean; onSearchConfirm: ReturnType<typeof vi.fn> }
  await page.show(filter, props)

  async function reopen() {
    props.show = false
    await flushPromises()
    props.show = true
    await flushPromises()
  }
  return { props, reopen, confirmed: () => props.onSearchConfirm.mock.lastCall?.[0] as WorkFilter }
}

const sheet = (conditions: Partial<WorkFilter> = {}, more = {}) =>
  host(WorkFilterSheet, { tab: { label: '全部', value: 'ALL' }, conditions, ...more })

const categories = () => [...document.querySelectorAll('.menu-chips h3')].map((name) => name.textContent)

async function tapIn(section: string, chip: string) {
  const chips = () => [...document.querySelectorAll<HTMLElement>(`[aria-label="${section}"] button`)]
  await eventually(() =>
    chips()
      .find((button) => button.textContent.trim() === chip)!
      .click(),
  )
  await flushPromises()
}

it('choices are discarded if the user does not confirm them', async () => {
  const conditions = { workTitle: '云栖', selectMenuList: [] }
  const { reopen, confirmed } = await sheet(conditions)
  await tap('用印申请')
  await see('行政事务：用印申请')
  await reopen()
  expect(conditions.selectMenuList).toEqual([])

  await tap('拜访记录')
  await tapIn('客户经营', '全部')
  await tapIn('其他类', '全部')
  await tapIn('其他类', '节点')
  await tap('起止时间')
  await tap('本周')
  await tap('搜索')
  expect(filterQuery(confirmed())).toMatchObject({
    workTitle: '云栖',
    menuIdList: ['menu-visit', 'menu-customer', 'menu-contact'],
    workCategoryList: ['TASK_CATEGORY_0001', 'MESSAGE_CATEGORY_0001'],
    specificCondition: '2001',
  })
  expect(page.backend.requestsTo('search/save')).toEqual([])
})

it('resetting the filter keeps the keyword', async () => {
  const recentTab = { tab: { label: '最近使用', value: '002' }, categoryId: 'category-sales' }
  const { confirmed } = await sheet({ workTitle: '云栖', statusList: ['1'] }, recentTab)
  await eventually(() => expect(categories()).toEqual(['客户经营', '合同订单']))
  expect(screenText()).not.toMatch(/进行中|筛选历史/)
  await tap('重置')
  await tap('搜索')
  expect(confirmed()).toMatchObject({ workTitle: '云栖', statusList: [] })
})

it('the filter shows each category only once, even after a retry', async () => {
  const release = holdNextResponse('category-sales')
  const { reopen } = await sheet()
  await see('用印申请')
  expect(screenText()).toMatch(/客户经营\s*加载中/)
  page.backend.failNext('category-office', 500)
  await reopen()
  await release()
  await eventually(() => expect(screenText()).not.toContain('加载中'))
  await tap('分类加载失败，点击重试')
  await see('用印申请')
  await eventually(() => expect(categories()).toEqual(['客户经营', '行政事务', '合同订单', '其他类']))
})

it('the button "保存并搜索" does not save an unchanged filter again', async () => {
  const { props, reopen, confirmed } = await sheet({}, { type: 'recommand' })
  for (const [status, saves] of [
    ['', 1],
    ['', 1],
    ['挂起', 2],
  ] as const) {
    if (status) await tap(status)
    await tap('保存并搜索')
    await eventually(() => expect(page.backend.requestsTo('search/save')).toHaveLength(saves))
    props.conditions = confirmed()
    await reopen()
  }
})

it('several saved searches can be deleted at the same time', async () => {
  page.backend.db(savedSearches).push({ ...savedSearches[1]!, id: 'broken', searchJson: '{' })
  const { confirmed } = await sheet({ statusList: ['3'] }, { type: 'recommand' })
  await tap('筛选历史')
  await see('已选条件4')
  await eventually(() => expect(document.querySelector('[aria-current=true]')?.textContent).toContain('王芳'))

  const release = holdNextResponse('search/remove')
  await tap('删除已选条件3')
  await tap('删除已选条件1')
  await release()
  await eventually(() => expect(screenText()).not.toMatch(/已选条件3|王芳|李强/))

  await tap('已选条件1')
  await tap('确定')
  await see('客户经营：客户、拜访记录')
  await tap('保存并搜索')
  expect(confirmed()).toMatchObject({ workTitle: '云栖', statusList: [] })
  expect(page.backend.requestsTo('search/save')).toEqual([])
})

it('the target filter uses the chosen dates only if the period is "自定义" (custom)', async () => {
  const { props, reopen, confirmed } = await host(TargetFilterPanel, { onHandleReset: vi.fn() })
  await tap('+选择分类')
  await tap('订单')
  await tap('关闭')
  await tap('+选择分类')
  await tap('客户')
  await tap('保存')
  await tapIn('时间：', '自定义')
  await tap('开始时间')
  await chooseOnWheels()
  await tap('挂起中')
  await reopen()

  await tap('确定')
  expect(confirmed()).toMatchObject({
    specificCondition: '9999',
    showStartTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) as string,
    showEndTime: '',
    specificConditionFinish: '',
    selectedMenuList: [{ menuId: 'menu-customer' }],
    selectStatusList: [{ statusName: '挂起中', status: '4' }],
  })
  await tapIn('时间：', '本周')
  await tap('确定')
  expect(confirmed()).toMatchObject({ specificCondition: '2001', showStartTime: '' })

  await tap('重置')
  await tap('确定')
  expect(Object.values(confirmed()).flat().join('')).toBe('')
  expect(props.onHandleReset).toHaveBeenCalledOnce()
  expect(props.show).toBe(true)
})
