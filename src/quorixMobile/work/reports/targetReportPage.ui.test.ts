import { menuOf } from '@simulator/gateways/records/recordStore'
import { formOnScreen } from '@testing/form'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, seeToast, tap } from '@testing/screen'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'

const { fill, inputOf } = formOnScreen
const SAVE = '/report/save'
const FORM = 'getFormJsonData/form-menu'

let page: ReturnType<typeof prepareMainModule>
beforeEach(() => void (page = prepareMainModule()))
afterEach(() => void vi.useRealTimers())

const open = (category = 'category-sales') => page.open(`/targetreport/mobile/item-2/${category}/haveToken`)
const saved = () => page.backend.requestsTo(SAVE).map(({ body }) => body as Record<string, unknown>)
const backs = () => page.shell.sent('back')

async function switchTo(from: string, to: string) {
  await tap(`报告类型: ${from}`)
  await tap(to)
}

it('the page shows only the form of the report type chosen last', async () => {
  await open()
  await eventually(() => inputOf('内容'))
  const release = holdNextResponse(`${FORM}-weekly`)
  await switchTo('拜访日报', '销售周报')
  expect(document.querySelector('.fm-form-item')).toBeNull()
  page.backend.failNext(`${FORM}-call`, 500)
  await switchTo('销售周报', '电话回访')
  await see('表单加载失败')
  await release()
  expect(document.querySelector('.fm-form-item')).toBeNull()
  await tap('表单加载失败，点击重试')
  await see('回访内容')
})

it('the form keeps its input if saving fails', async () => {
  const { form } = menuOf(page.backend.db, 'menu-daily')
  const [content] = form.list
  if (content) form.list.push({ ...content, key: 'useTime', model: 'useTime', name: '用时', rules: [] })
  await open()
  await fill('内容', '完成签约准备')
  await fill('用时', '3')
  page.backend.failNext(SAVE, 400, { message: '目标已归档' })
  await tap('保存')
  await seeToast('目标已归档')
  expect(inputOf('内容').value).toBe('完成签约准备')
  await tap('返回')
  await see('确认放弃当前编辑内容么')
  await tap('取消')
  await tap('保存')
  await eventually(() => expect(saved()).toHaveLength(2))
  expect(saved()[1]).toMatchObject({
    reportTypeId: 'type-menu-daily',
    formDefineId: 'form-menu-daily',
    targetId: 'item-2',
    spendTime: '3',
  })
  expect(Object.keys(JSON.parse(saved()[1]?.formDataStr as string) as object)).toEqual([
    'structure',
    'businessdata',
  ])
})

it('saving a report a second time changes it and does not create another report', async () => {
  await open('category-project')
  await fill('本期进展', '合同已盖章')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  const release = holdNextResponse(SAVE)
  void tap('保存')
  void tap('保存')
  await release()
  await see('操作成功')
  await tap('保存')
  await eventually(() => expect(saved()).toHaveLength(2))
  expect(saved()[0]).not.toHaveProperty('id')
  expect(saved()[1]?.id).toEqual(expect.any(String))
  expect(saved()[0]).not.toHaveProperty('spendTime')
  expect(backs()).toEqual([])
  await vi.advanceTimersByTimeAsync(2000)
  await tap('返回')
  await vi.advanceTimersByTimeAsync(2000)
  expect(backs()).toEqual([{ refresh: '1' }])
})

it('closing the page asks for confirmation if the last save has failed', async () => {
  await open('category-project')
  await fill('本期进展', '合同已盖章')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  await tap('保存')
  await see('操作成功')
  await fill('本期进展', '合同已盖章，款项已到')
  page.backend.failNext(SAVE, 500)
  await tap('保存')
  await eventually(() => expect(saved()).toHaveLength(2))
  await tap('返回')
  await see('确认放弃当前编辑内容么')
  expect(backs()).toEqual([])
})

it('a message appears if there are no report types to choose from', async () => {
  await open('category-office')
  await see('暂未配置报告类型')
  expect(screenText()).not.toContain('保存')
  await tap('返回')
  expect(backs()).toEqual([{ refresh: '1' }])
})
