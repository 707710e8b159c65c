/*
 * Describes a work plan in which boards, groups, companies and pages are selected, both in a card
 * and in the rows of a table. The `model` of each field is the key under which `values` holds its
 * content, and the columns of the table do the same within each row. The submit button refers to
 * `SAVE` by its key, so `SAVE` has to stay in the `dataSource` list of the config.
 */
import { card, field, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * Typed as `object` because these entries have group properties instead of a value and a label.
 * Spreading an `object` adds no known properties, so the compiler does not compare this `options`
 * with the one in `WidgetOptions`.
 */
const TEAMS: object = {
  options: [
    { groupId: 'group-1', groupName: '电梯班组', checked: '1' },
    { groupId: 'group-2', groupName: '暖通班组' },
    { groupId: 'group-3', groupName: '强电班组' },
  ],
}
/**
 * Names the same menu as the sample's `menuId` and as the stored link in the first table row.
 * Change all three together.
 */
const PAGES = { bindUnit: { menuId: 'menu-repair' }, bindUnitType: '1' }

/**
 * For a table, `options` holds the column fields and not choices. The empty array replaces the
 * empty text that `field` sets as the default, because the value of a table is a list of rows.
 */
const stages = field('table_stages', '分段派工', {
  defaultValue: [],
  mobileMarginTop: 12,
  mobileMarginLeft: 12,
  mobileMarginRight: 12,
  options: [
    field('input_stage', '阶段', { required: true }),
    field('enterprise_contractor', '施工单位'),
    field('businessgroup_team', '班组', { showStyle: 'dialog', isRadio: true }),
    field('board_board', '看板', { showStyle: 'dialog' }),
    field('applicationSelect_link', '关联页面', { ...PAGES, componentList: ['5', '1'] }),
  ],
})

/**
 * Selections are stored as arrays even where `isRadio` allows a single choice: `board_main` holds
 * one entry. The second table row shows the empty case, with an empty array for each selection. It
 * is still valid, since `input_stage` is the only required column.
 */
export default {
  name: '派工计划',
  about:
    'Boards and groups ticked in place, as one line of text, and chosen in the rows of a table. On the desktop an empty form starts with the default board and group.',
  order: 66,
  menuId: 'menu-repair',
  definition: {
    list: [
      card('grid_plan', '计划', [
        field('input_plan', '计划名称', { required: true }),
        field('board_boards', '所属看板', { showStyle: 'checkbox' }),
        field('board_main', '主看板', { showStyle: 'checkbox', isRadio: true, isBigger: true }),
        field('businessgroup_teams', '参与班组', { showStyle: 'checkbox', ...TEAMS }),
        field('businessgroup_lead', '牵头班组', {
          showStyle: 'dialog',
          isRadio: true,
          groupDefault: [{ groupId: 'group-1', groupName: '电梯班组' }],
        }),
        field('enterprise_partners', '协作单位', { selectType: 'checkbox', showText: true }),
        field('applicationSelect_units', '业务入口', {
          radioOrCheckbox: 'checkbox',
          componentList: ['2'],
          bindApp: { componentId: 'app-assets', componentName: '设备维保' },
        }),
      ]),
      stages,
      submitButton('提交计划'),
    ],
    config: { labelWidth: 80, dataSource: [SAVE] },
  },
  values: {
    input_plan: '一季度电梯与消防联合检修',
    board_boards: [{ boardId: 'board-safety', boardName: '安全隐患整改', defaultFlag: '0' }],
    board_main: [{ boardId: 'board-urgent', boardName: '紧急抢修' }],
    businessgroup_teams: [
      { groupId: 'group-1', groupName: '电梯班组' },
      { groupId: 'group-3', groupName: '强电班组' },
    ],
    businessgroup_lead: [{ groupId: 'group-4', groupName: '消防班组' }],
    enterprise_partners: [
      { id: 'registered-1', name: '安泰电梯维保有限公司' },
      { id: 'registered-2', name: '安泰消防工程有限公司' },
    ],
    applicationSelect_units: [
      { componentId: 'unit-assets-1-2', componentName: '维保工单', componentType: '2' },
    ],
    table_stages: [
      {
        input_stage: '停机检查',
        enterprise_contractor: [{ id: 'registered-1', name: '安泰电梯维保有限公司' }],
        businessgroup_team: [{ groupId: 'group-1', groupName: '电梯班组' }],
        board_board: [{ boardId: 'board-repair', boardName: '维保工单看板' }],
        applicationSelect_link: [
          {
            componentId: 'repair-page-1',
            componentName: '电梯首页',
            componentType: '6',
            menuId: 'menu-repair',
          },
        ],
      },
      {
        input_stage: '联动测试',
        enterprise_contractor: [],
        businessgroup_team: [],
        board_board: [],
        applicationSelect_link: [],
      },
    ],
  },
} satisfies Sample
