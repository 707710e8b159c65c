import { button } from '@simulator/data/menus/sampleButtons'
import { menuOf } from '@simulator/gateways/records/recordStore'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { waitForForm } from '@testing/recordAdd'
import { eventually, inputOf, screenText, see, tap, typeInto } from '@testing/screen'
import { beforeEach, expect, it } from 'vitest'

let page: ReturnType<typeof prepareMainModule>
beforeEach(() => void (page = prepareMainModule()))

const MESSAGE = { businessId: 'session-liqiang', dataSource: '4' }
const open = (params = JSON.stringify(MESSAGE)) =>
  page.open(`/workmanager/workrecueillir/msgrelation?params=${encodeURIComponent(params)}`)

const groups = () => [...document.querySelectorAll('[role=tab]')].map((tab) => tab.textContent.trim())

async function search(keyword: string) {
  await typeInto('搜索', keyword)
  inputOf('搜索').form?.dispatchEvent(new Event('submit'))
}

// Some of these buttons start an approval. In that case, the form first asks to be closed, and only then
// returns the saved record.
it.each(['1000', '1001', '1013'])(
  'the back button does not send a saved record to the native app a second time (button %s)',
  async (id) => {
    menuOf(page.backend.db, 'menu-visit').buttons.create = [button(id, '提交')]
    await open()
    await tap('拜访记录')
    await typeInto('请输入拜访主题', '报价回访')
    await tap('提交')
    await eventually(() => expect(page.shell.sent('back')).not.toEqual([]))
    await tap('返回')
    expect(page.shell.sent('back')).toMatchObject([
      { keyStr: 'addMsgRelationSuccess', data: { keywordValue: '报价回访' } },
    ])
    for (const path of ['business/assemble', 'assemble/dataSource'])
      expect(page.backend.requestsTo(path)[0]?.body).toMatchObject(MESSAGE)
  },
)

it('the page opens an empty form if its URL contains invalid data', async () => {
  await open('{"businessId"')
  await tap('拜访记录')
  await waitForForm()
  await tap('返回')
  expect(page.backend.requestsTo('assemble')).toEqual([])
  expect(page.shell.sent('back')).toHaveLength(1)
})

it.each([
  ['queryDistinctOperatePage', ['客户管理', '行政办公'], '客户与销售'],
  ['queryMyBusinessApplicationList', ['最近使用'], '用印申请'],
])(
  'if one request fails, the page still shows the record types from the other request: %s',
  async (path, arrived, shown) => {
    page.backend.failNext(path, 500)
    await open()
    await see(shown)
    await see('加载失败')
    expect(groups()).toEqual(arrived)
    await tap('加载失败，点击重试')
    await eventually(() => expect(groups()).toEqual(['最近使用', '客户管理', '行政办公']))
    await see(shown)
  },
)

it('the list of record types contains no links to websites', async () => {
  await open()
  await tap('客户管理')
  await see('客户联系人')
  expect(screenText()).not.toContain('官方网站')
})

it('the page ignores a slow response if the user has chosen another category or searched again', async () => {
  await open()
  let release = holdNextResponse('app-sales')
  await tap('客户管理')
  await tap('行政办公')
  await see('暂无数据')
  await release()
  expect(screenText()).not.toContain('客户与销售')

  await tap('最近使用')
  release = holdNextResponse('queryMyBusinessApplicationMenuList')
  await search('订单')
  await search('日志')
  await see('工作日志')
  await release()
  expect(screenText()).not.toMatch(/订单|最近使用/)
  await tap('取消')
  await see('用印申请')
})
