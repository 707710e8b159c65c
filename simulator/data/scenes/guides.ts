// Guides through an application. They are diagrams whose arrows lead from one menu to the next.
import { button, line, mainButton, menu, node, type Drawing, type SceneSeed } from './drawing'

/**
 * The options replace the larger default size and the colours that `menu` sets, whereas `icon` is
 * a member of the node itself and is undefined if omitted. `name` also determines the id, so
 * renaming a step means renaming it in each `flow` that uses it.
 */
const step = (menuId: string, name: string, left: number, top: number, icon?: string) =>
  menu(
    menuId,
    name,
    [left, top],
    {
      textColor: '#5C5C5C',
      borderColor: '#1879FF',
      borderWidth: '0px',
      backgroundColor: '',
      dataWidth: 100,
      dataHeight: 80,
    },
    { icon },
  )

/**
 * Both names must belong to nodes in the same view, because nothing here checks that an id exists.
 */
const flow = (source: string, target: string, label = '') => line(source, target, { lineType: 'flow', label })

/**
 * Each button carries a complete view of its own, with separate coordinates and lines. `客户` is in
 * two views and has the same id in both. The last line joins two buttons, so it uses the name
 * `主视图` that `mainButton` sets.
 */
const drawing: Drawing = {
  options: { connector: 'Flowchart', scale: 1 },
  layoutNodeList: [
    step('menu-customer', '客户', 30, 80),
    step('menu-visit', '拜访记录', 220, 80),
    step('menu-order', '订单', 220, 240),
    step('menu-project', '交付项目', 30, 240),
    step('menu-acceptance', '验收单', 30, 400),
    node('describe', '<p>先登记<b>客户</b>，再安排拜访；成交后下单、交付并验收。</p>', [180, 420], {
      borderWidth: '0px',
      dataWidth: 160,
      dataHeight: 80,
    }),
    mainButton(),
    button('客户资料', 0.27, {
      layoutNodeList: [
        step('menu-customer', '客户', 30, 90),
        step('menu-contact', '客户联系人', 220, 90),
        step('menu-followUp', '跟进提醒', 220, 250),
      ],
      lineList: [flow('客户', '客户联系人'), flow('客户联系人', '跟进提醒')],
      masterMenuId: 'menu-customer',
    }),
    button('设备维保', 0.51, {
      layoutNodeList: [step('menu-repair', '维保工单', 30, 90), step('menu-equipment', '现场设备', 220, 90)],
      lineList: [flow('现场设备', '维保工单', '报修')],
      masterMenuId: 'menu-repair',
    }),
  ],
  lineList: [
    flow('客户', '拜访记录'),
    flow('拜访记录', '订单', '成交'),
    flow('订单', '交付项目'),
    flow('交付项目', '验收单'),
    line('主视图', '客户资料', { templateFlag: '1' }),
  ],
}

/**
 * Both guides refer to the same `drawing` object, so an edit to the diagram changes both.
 */
const guide = { erpSceneType: '6', businessType: '1', masterMenuId: 'menu-customer', drawing }

export default [
  { ...guide, erpSceneId: 'guide-customer', erpSceneName: '客户业务导览' },
  {
    ...guide,
    erpSceneId: 'guide-sales',
    erpSceneName: '客户管理导览',
    erpSceneType: '8',
    bindApplicationId: 'app-sales',
  },
] satisfies SceneSeed[]
