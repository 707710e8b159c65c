// A scene about one customer, with the customer's visits, orders and other records. It has all kinds of nodes
// that such a diagram can have.
import { mediaAddresses } from '../mediaAddresses'
import {
  button,
  columns,
  line,
  mainButton,
  menu,
  menuInMergeNode,
  node,
  withLongIds,
  type Drawing,
  type SceneSeed,
} from './drawing'

/**
 * The lines of the drawing refer to nodes by name, here '客户'. Whoever renames a node has to rename
 * it in `lineList` too.
 */
const customer = menu('menu-customer', '客户', [20, 90], {
  titleColumn: columns({ 'input_name:140': '客户名称', 'input_phone:110': '联系电话' }),
  layoutType: 'card',
  dataHeight: 150,
})

const visits = menu(
  'menu-visit',
  '拜访记录',
  [340, 60],
  {
    titleColumn: columns({
      'input_subject:130': '拜访主题',
      'radio_way:70': '方式',
      'create_date:130': '登记时间',
    }),
  },
  { describe: '<p>上门、电话和线上的<b>每一次沟通</b>，都记在这里。</p>' },
)

/**
 * Goes into the `menuList` of the merge node '往来单据', not into the drawing's own node list, so it
 * has no position.
 */
const about = menuInMergeNode('menu-order', '订单', {
  titleColumn: columns({ 'input_name:130': '订单名称', 'date_delivery:100': '交货日期' }),
})

/**
 * A second, smaller drawing that belongs to the button '拜访与跟进'. It has its own nodes and its own
 * line, and its master menu is 'menu-visit', whereas the scene around it has 'menu-customer'. Its
 * visit node is called '拜访详情', unlike '拜访记录' in the main drawing.
 */
const aroundVisit: Drawing = {
  layoutNodeList: [
    menu('menu-visit', '拜访详情', [20, 80], {
      titleColumn: columns({ 'input_subject:140': '拜访主题', 'textarea_result:180': '拜访结果' }),
      layoutType: 'card',
      dataWidth: 230,
    }),
    node('merge', '后续跟进', [310, 70], {
      textColor: '#2779be',
      dataWidth: 230,
      dataHeight: 260,
      layoutType: 'table',
      tableHeight: 110,
      menuList: [menuInMergeNode('menu-acceptance', '验收单'), menuInMergeNode('menu-followUp', '跟进提醒')],
    }),
  ],
  lineList: [line('拜访详情', '后续跟进', { label: '引出' })],
}

/**
 * The nodes and lines vary on purpose in their options: the lines, for example, include a labelled
 * one, a flow line and two with different relation types. The web page node '服务时间' gets two query
 * parameters: 'from' has the fixed value 'scene', and 'customer' refers to 'menu-customer' instead
 * of a value.
 */
const drawing: Drawing = {
  options: { scale: 0.7, connector: 'Straight', viewLeft: 0.01, viewTop: 0.06 },
  layoutNodeList: [
    customer,
    visits,
    menu('menu-followUp', '跟进提醒', [340, 250], { dataHeight: 150 }),
    node('merge', '往来单据', [20, 330], {
      textColor: '#2779be',
      dataWidth: 270,
      dataHeight: 270,
      layoutType: 'card',
      tableHeight: 120,
      menuList: [about, menuInMergeNode('menu-contact', '客户联系人')],
    }),
    node('apply', '客户审批', [340, 460], { dataWidth: 270, dataHeight: 170 }, { menuId: 'menu-customer' }),
    node('third', '服务时间', [20, 660], {
      dataWidth: 270,
      dataHeight: 150,
      linkType: '1',
      linkUrl: mediaAddresses().framePage,
      tokenFlag: true,
      options: [
        { queryType: '1', queryKey: 'from', queryValue: 'scene' },
        {
          queryType: '2',
          queryKey: 'customer',
          queryRelationMenuId: 'menu-customer',
          queryRelationType: '1',
        },
      ],
    }),
    node('img', '客户现场', [340, 680], {
      dataWidth: 200,
      dataHeight: 130,
      imgId: 'banner-visits',
      linkType: '1',
      linkUrl: mediaAddresses().framePage,
      dialogWidth: 800,
      dialogHeight: 600,
    }),
    node('video', '巡检录像', [20, 870], {
      borderWidth: '0px',
      dataWidth: 270,
      dataHeight: 160,
      videoSrc: mediaAddresses().film,
      controls: true,
    }),
    node('tip', '先看拜访，再看单据', [340, 20], {
      dataWidth: 150,
      dataHeight: 36,
      borderWidth: '0px',
      backgroundColor: '',
      iconDirection: 'down',
      iconColor: '#007aff',
      iconSize: '14px',
      iconClass: 'icon-caret-down',
    }),
    node('describe', '<p><b>数据视图</b></p><p>一位客户的全部往来。点一条记录可以打开它。</p>', [340, 870], {
      borderWidth: '0px',
      dataWidth: 200,
      dataHeight: 110,
    }),
    button('拜访与跟进', 0.27, { ...aroundVisit, masterMenuId: 'menu-visit' }),
    mainButton(),
  ],
  lineList: [
    line('客户', '拜访记录', { label: '拜访' }),
    line('客户', '跟进提醒', { relationType: '2' }),
    line('客户', '往来单据', { lineType: 'flow', label: '成交' }),
    line('往来单据', '客户审批', { relationType: '9' }),
    line('主视图', '拜访与跟进', { templateFlag: '1' }),
  ],
}

/**
 * Fields that both scenes share. `erpSceneArgs` is JSON text, not an object.
 */
const scene = {
  erpSceneType: '7',
  businessType: '2',
  masterMenuId: 'menu-customer',
  erpSceneArgs: JSON.stringify({ instantRoute: 'customer' }),
}

/**
 * Both scenes show the same drawing, so an edit to it affects both. The first is bound to the
 * customer menu and passes the drawing through `withLongIds`; the second is bound to an
 * application and uses the drawing as it is.
 */
export default [
  {
    ...scene,
    erpSceneId: 'scene-customer',
    erpSceneName: '客户往来',
    bindMenuId: 'menu-customer',
    drawing: withLongIds(drawing),
  },
  {
    ...scene,
    erpSceneId: 'view-unit-1',
    erpSceneName: '从线索到回款',
    bindApplicationId: 'app-sales',
    drawing,
  },
] satisfies SceneSeed[]
