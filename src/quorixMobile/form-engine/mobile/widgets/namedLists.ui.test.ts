// Tests the fields for enterprises, boards, business groups and business objects, and which addresses the
// external picker does not open.
import { openForm, widget } from '@testing/form'
import { comparableValue } from '@testing/formUser'
import { holdNextResponse } from '@testing/holdNextResponse'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, seeToast, tap, typeInto } from '@testing/screen'
import { describe, expect, test } from 'vitest'

const menuId = 'menu-repair'
const RETRY = '加载失败，点击重试'
const urgent = { boardId: 'board-urgent', boardName: '紧急抢修' }
const gone = { boardId: 'board-gone', boardName: '旧看板' }

describe('enterprises', () => {
  async function search(text: string) {
    await typeInto('请输入企业名称', text)
    await tap('搜索')
  }

  test('only the results of the newest search are shown', async () => {
    const form = await openForm([widget('enterprise', '单位')])
    await tap('请选择')
    await search('')
    await seeToast('请输入企业名称！')
    const release = holdNextResponse('ByCategory')
    await search('远山')
    form.backend.failNext('ByCategory', 500)
    await search('a/b?')
    await see(RETRY)
    expect(screenText()).not.toContain('没有搜索到')
    await tap(RETRY)
    await see('没有搜索到相关企业')
    await release()
    expect(screenText()).not.toContain('远山')
    expect(form.backend.requests.at(-1)?.path).toMatch(/ByCategory\/undefined\/a%2Fb%3F$/)
  })

  test('the previous results stay visible during the next search', async () => {
    const form = await openForm([widget('enterprise', '单位')])
    await tap('请选择')
    await search('安泰')
    await see('安泰电梯维保有限公司')
    form.backend.failNext('ByCategory', 500)
    const release = holdNextResponse('ByCategory')
    await search('远山')
    await see('搜索中...')
    expect(screenText()).toContain('安泰电梯维保有限公司')
    await release()
    await see(RETRY)
    expect(screenText()).toContain('安泰电梯维保有限公司')
  })

  test.each([
    ['radio', ['电梯维保', '消防工程'], ['registered-2']],
    ['radio', ['电梯维保', '电梯维保'], []],
    [undefined, ['消防工程', '电梯维保', '消防工程', '消防工程'], ['registered-1', 'registered-2']],
  ])('a tap selects or deselects an enterprise: %s, %j, %j', async (selectType, taps, ids) => {
    const form = await openForm([widget('enterprise', '单位', { selectType })])
    await tap('请选择')
    await search('安泰')
    for (const name of taps) await tap(`安泰${name}有限公司`)
    expect(form.api.models.单位).toMatchObject(ids.map((id) => ({ id })))
  })
})

describe('kanban boards', () => {
  test.each([
    ['add', [], ['board-repair']],
    ['add', [urgent], ['board-urgent']],
    ['query', [], []],
  ] as const)(
    'the default board is filled in only if the form can be edited: "%s", %j, %j',
    async (addorquery, stored, ids) => {
      const form = await openForm([widget('board', '看板')], {
        menuId,
        addorquery,
        value: { 看板: [...stored] },
      })
      expect((await form.api.getData()).看板).toMatchObject(ids.map((boardId) => ({ boardId })))
      expect(form.api.isTouched).toBe(false)
    },
  )

  test.each(['dropped', 500] as const)(
    'a save loads the default board again if that has failed: %s',
    async (fault) => {
      const page = prepareMainModule()
      page.backend.failNext('getMenuBoardList', fault)
      const form = await openForm([widget('board', '看板')], { page, menuId })
      await eventually(() => expect(page.backend.requestsTo('getMenuBoardList')).toHaveLength(1))
      expect((await form.api.getData()).看板).toMatchObject([{ boardId: 'board-repair' }])
    },
  )

  test('a record can be saved while the boards cannot be loaded, if it needs no default board', async () => {
    const page = prepareMainModule()
    page.backend.failNext('getMenuBoardList', 'dropped')
    page.backend.failNext('getMenuBoardList', 'dropped')
    const form = await openForm([widget('board', '看板')], {
      page,
      menuId,
      isEdit: true,
      value: { 看板: [] },
    })
    await eventually(() => expect(page.backend.requestsTo('getMenuBoardList')).toHaveLength(1))
    expect((await form.api.getData()).看板).toEqual([])
  })

  test('the default board is not filled in after the user has cleared the field', async () => {
    const page = prepareMainModule()
    const release = holdNextResponse('getMenuBoardList')
    const form = await openForm([widget('board', '看板')], { page, menuId, value: { 看板: [urgent] } })
    await tap('清除')
    await release()
    expect((await form.api.getData()).看板).toEqual([])
  })

  test('a stored record without a board does not get the default board', async () => {
    const list = [widget('board', '看板'), widget('table', '明细', { options: [widget('board', '看板')] })]
    const form = await openForm(list, { menuId, isEdit: true, value: { 看板: null, 明细: [{}] } })
    form.api.validator.fields('明细')[0]?.table?.addTableItem()
    expect(comparableValue(await form.api.getData())).toMatchObject({
      明细: [{}, { 看板: [{ boardId: 'board-repair' }] }],
    })
    expect(screenText().match(/维保工单看板/g)).toHaveLength(1)
  })

  test('saving the selection keeps boards that do not belong to the menu', async () => {
    const page = prepareMainModule()
    page.backend.failNext('getMenuBoardList', 500)
    const form = await openForm([widget('board', '看板')], { page, menuId, value: { 看板: [gone, urgent] } })
    await tap('旧看板、紧急抢修')
    await see(RETRY)
    await tap('保存')
    expect(form.api.models.看板).toEqual([gone, urgent])

    await tap('旧看板、紧急抢修')
    await tap(RETRY)
    await tap('维保工单看板')
    await tap('保存')
    expect(form.api.models.看板).toMatchObject([gone, urgent, { boardId: 'board-repair', defaultFlag: '1' }])
  })

  test.each([
    [false, [gone]],
    [true, [urgent]],
  ])('the dialog selects and deselects single boards: %s, %j', async (isRadio, stored) => {
    const form = await openForm([widget('board', '看板', { showStyle: 'dialog', isRadio })], {
      value: { 看板: [gone] },
    })
    await tap('旧看板')
    await tap('我关注的看板列表')
    await tap('紧急抢修')
    expect(form.api.models.看板).toEqual(isRadio ? [urgent] : [gone, urgent])
    await tap('紧急抢修')
    expect(form.api.models.看板).toEqual(stored)
  })

  test('the dialog shows each list of boards only once', async () => {
    const form = await openForm([widget('board', '看板', { showStyle: 'dialog' })])
    const release = holdNextResponse('getMyCreatedBoardList')
    await tap('请选择')
    await see('我关注的看板列表')
    await tap('返回')
    form.backend.failNext('getMyPublicBoardList', 500)
    await tap('请选择')
    await release()
    await eventually(() => expect(document.querySelectorAll('[role=tab]')).toHaveLength(4))
    await tap('我关注的看板列表')
    await tap('紧急抢修')
    expect(form.api.models.看板).toEqual([urgent])
  })
})

test.each([
  [true, ['group-1']],
  [false, ['group-2']],
])('a second tap deselects a business group, except in a single choice: %s, %j', async (isRadio, ids) => {
  const form = await openForm([widget('businessgroup', '班组', { isRadio })], { menuId })
  await tap('请选择')
  for (const name of ['暖通班组', '电梯班组', '电梯班组']) await tap(name)
  expect(form.api.models.班组).toMatchObject(ids.map((groupId) => ({ groupId })))
})

describe('a business object', () => {
  test('can be opened, but not renamed, if it already exists', async () => {
    const task = { id: 'task-1', type: '1', name: '年检' }
    const form = await openForm([widget('businessobject', '来源'), widget('businessobject', '任务')], {
      value: { 任务: task },
    })
    await typeInto('来源名称', '电话报修')
    expect(form.api.models.来源).toEqual({ name: '电话报修' })
    expect(form.itemOf('任务').querySelector('input')).toBeNull()
    expect(form.itemOf('任务').querySelector('button')?.textContent).toContain('年检')

    form.itemOf('任务').querySelector('button')?.click()
    expect(form.shell.calls.at(-1)?.payload).toMatchObject({ taskId: 'task-1' })
  })
})

test.each([
  ['an untrusted definition', 'https://supplier.test/pick', false],
  ['a script address', 'javascript:alert(1)', true],
])(
  'the picker of an external service does not open if its address may be unsafe: %s',
  async (_, thirdPluginDialogMobileUrl, isTrusted) => {
    await openForm([widget('thirdPlugins', '设备', { thirdPluginDialogMobileUrl, isToken: true })], {
      isTrusted,
    })
    await tap('请选择')
    await seeToast('无法打开该选择页面')
    expect(document.querySelector('iframe')).toBeNull()
  },
)
