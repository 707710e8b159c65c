import { button, FLOW, flowButtons, RELATION } from '@simulator/data/menus/sampleButtons'
import { describe, expect, test } from 'vitest'
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { HeadConfig, MenuAttr, PageConfig } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { placeVisibleButtons } from './detailButtons'
import { headContent, isHeadShown } from './detailHead'
import { shownDetailTabs } from './detailTabs'
import { readMenuView } from './menuView'
import { hasProgress, hasStatus, statusMapOf } from './statusView'
import { ALL_PARTS } from './styleHead'

const record = (values = {}, texts = {}, facts: Partial<BusinessRecord> = {}): BusinessRecord => ({
  id: 'r1',
  menuId: 'm1',
  businessData: JSON.stringify(values),
  showData: JSON.stringify(texts),
  ...facts,
})

describe('the buttons of a record', () => {
  const place = (buttonList: BusinessButton[], shown = record(), config: PageConfig = {}) =>
    placeVisibleButtons({ buttonList }, shown, config, true)
  const inBar = ({ groups }: ReturnType<typeof place>) =>
    groups.BTN_CATEGORY_0000?.buttonList.map(({ buttonId }) => buttonId)

  test.each([
    [3, 0],
    [4, 1],
    [10, 7],
  ])('are in the menu "更多" from the fourth button on (%i buttons, %i in "更多")', (count, rest) => {
    const { groups } = place(Array.from({ length: count }, () => button('1099', '操作')))
    expect(groups.BTN_CATEGORY_0001).toMatchObject({
      buttonList: { length: 3 },
      moreButton: { length: rest },
      showMore: rest > 0,
    })
  })

  test.each([
    { stage: 'won', businessStatus: '1', shown: ['1022', '1004', '1011'] },
    { stage: 'new', businessStatus: '2', shown: ['1011'] },
    { stage: 'new', businessStatus: '3', shown: undefined },
  ])(
    'are hidden if the stage or the status of the record does not allow them: $stage, status $businessStatus',
    ({ stage, businessStatus, shown }) => {
      const receipt = button('1022', '收款', { publicFlag: '0', businessExpression: "$item.stage == 'won'" })
      const buttons = [receipt, ...flowButtons.filter(({ buttonId }) => buttonId !== '1090')]
      expect(inBar(place(buttons, record({ stage }, {}, { dataSources: '2', businessStatus })))).toEqual(
        shown,
      )
    },
  )

  test.each([
    [{ show: true, editBtn: true }, undefined, '1002'],
    [{ show: true }, ['1002'], undefined],
    [{ editBtn: true }, ['1002'], undefined],
  ])(
    'include "编辑" beside the form title or in the button bar, but never in both: %o',
    (formTitleConfig, bar, title) => {
      const placed = place([button('1002', '编辑')], record(), { formTitleConfig })
      expect([inBar(placed), placed.formTitleButton?.buttonId]).toEqual([bar, title])
    },
  )

  test('are not repeated in the button bar if they are elsewhere on the page', () => {
    const buttonList = [button('1014', '分解'), button('0000', '更多'), button('1015', '分享')]
    const edit = [button('1001', '保存'), button('1004', '发起流程'), button('1007', '取消')]
    const placed = placeVisibleButtons({ buttonList, edit }, record(), {}, true)
    expect(inBar(placed)).toEqual(['1015'])
    expect(placed.existWBS).toBe(true)
    expect(placed.editButtons.map(({ buttonName }) => buttonName)).toEqual(['保存', '取消'])
  })
})

test.each<[string[], PageConfig, string]>([
  [['BTN_CATEGORY_0001'], {}, ''],
  [[FLOW.categoryId, RELATION.categoryId], {}, '全部 基础信息 关联业务 流转'],
  [[FLOW.categoryId], { tabConfig: { show: false } }, ''],
  [[FLOW.categoryId], { tabConfig: {} }, ''],
  [[], { tabConfig: { show: true } }, '全部 基础信息'],
])(
  'a record has the tabs "关联业务" and "流转" only if it has buttons for them: button categories %j, settings %j, tabs "%s"',
  (categories, config, titles) => {
    const tabs = shownDetailTabs(categories, config, {
      visibleParts: ALL_PARTS,
      hasDashboard: false,
      hasRelated: false,
      isEditing: false,
    })
    expect(tabs.map(({ title }) => title).join(' ')).toBe(titles)
  },
)

describe('the head of a record', () => {
  const customer = record(
    { logo: [{ url: 'https://files.example/logo.png' }] },
    { name: '<b>云栖</b>', city: '杭州' },
    { keywordValue: '<i>Yunqi &lt;b&gt; Ltd</i>', organName: '销售部', createDate: '2024-05-01 10:00:59' },
  )
  const columns = (...keys: string[]) => keys.map((titleKey) => ({ titleKey, title: titleKey }))

  test.each<[HeadConfig, object]>([
    [
      { firstLine: [], secondLine: [] },
      { picture: undefined, title: 'Yunqi <b> Ltd', facts: ['创建人：销售部', '创建时间：2024-05-01 10:00'] },
    ],
    [
      { icon: 'logo', firstLine: columns('name', 'none', 'city'), secondLine: columns('name', 'none') },
      { picture: 'https://files.example/logo.png', title: '云栖/杭州', facts: ['name 云栖', 'none 暂无'] },
    ],
    [
      {
        icon: 'none',
        firstLine: columns('none'),
        secondLine: [{ titleKey: '', titleType: 'create_date', title: '登记' }],
      },
      { picture: '', title: '暂无', facts: ['登记 2024-05-01 10:00'] },
    ],
  ])('shows the picture, the title and the fields that are chosen in the settings: %j', (config, content) =>
    expect(headContent(config, customer)).toMatchObject(content),
  )

  test('is visible unless the settings hide it', () =>
    expect([undefined, {}, { show: false }].map(isHeadShown)).toEqual([true, true, false]))
})

test.each<[MenuAttr | undefined, object, boolean, boolean]>([
  [undefined, {}, false, false],
  [
    { statusKey: 'stage', statusMapping: { won: '3' }, statusModifyFlag: '1', processKey: 'done' },
    { status: 'won', statusName: '已成交', businessStatus: '3', statusDisabled: false, process: 40 },
    true,
    true,
  ],
  [
    { statusKey: 'business_status' },
    { status: '2', statusName: '进行中', statusDisabled: true },
    true,
    false,
  ],
  [
    { statusKey: 'step', statusMapping: { 0: '1' } },
    { status: 0, statusName: '未开始', businessStatus: '1' },
    true,
    false,
  ],
  [{ statusKey: 'none', processKey: 'word' }, { businessStatus: undefined, process: 0 }, false, true],
  [{ processKey: 'without' }, { process: -1 }, false, false],
  [{ processKey: 'calculated' }, { process: 57 }, false, true],
])(
  'a record shows its status and progress only if the settings name the fields for them: %j',
  (attr, expected, showsStatus, showsProgress) => {
    const values = { stage: 'won', done: '40', word: 'abc', without: -1, step: 0, calculated: 0.57 * 100 }
    const flow = { businessStatus: '2', businessStatusName: '进行中' }
    const map = statusMapOf({ attr }, record(values, { stage: '已成交', step: '未开始' }, flow))
    expect(map).toMatchObject(expected)
    expect([hasStatus(map), hasProgress(map)]).toEqual([showsStatus, showsProgress])
  },
)

test('empty entries in the settings of a menu are ignored', () => {
  const meta = { menuId: 'm1', menuName: '客户', instantRoute: 'customer' }
  const column = { titleKey: 'input_phone' }
  const view = readMenuView({
    ...meta,
    attr: { statusKey: 'select_status', statusList: '[null,{"value":"new","label":"待联系"}]' },
    pageConfigJson: JSON.stringify({ headConfig: { firstLine: [column, null], secondLine: [null] } }),
  })
  expect(view.statusList).toEqual([{ value: 'new', label: '待联系' }])
  expect(view.pageConfig.headConfig).toEqual({ firstLine: [column], secondLine: [] })
})
