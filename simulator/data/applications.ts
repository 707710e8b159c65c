// The applications, diagrams and pages that users can pick. An application combines the functions for one
// field of work, such as customer management. The trading company (`SECOND_COMPANY`) has its own
// applications. All other units share the same ones.
import { sampleTime } from '../world/clock'
import { SECOND_COMPANY } from '../world/units'

/**
 * Says what opens when the user taps a certain part of an application. The key is the name of the part. The
 * arguments of "回款计划" are broken JSON, to test that the app does not fail.
 */
const skips: Record<string, object> = {
  客户公海: { componentSkipOpenType: '4', componentSkipArgs: '{"menuId":"menu-customer","isPublic":"1"}' },
  回款计划: { componentSkipOpenType: '4', componentSkipArgs: '{menuId:' },
}

const application = (key: string, applicationName: string, groups: Record<string, string[]>) => ({
  applicationId: `application-${key}`,
  marketApplicationId: `app-${key}`,
  applicationName,
  /** "2" if the application has parts that users can pick one by one (business units), otherwise "1". */
  applicationType: Object.keys(groups).length ? '2' : '1',
  applicationIcon: `application-${key}`,
  groups: Object.entries(groups).map(([componentName, names], group) => ({
    componentName,
    childrenList: names.map((name, index) => ({
      componentId: `unit-${key}-${group + 1}-${index + 1}`,
      componentName: name,
      componentIcon: `application-${key}`,
      ...skips[name],
    })),
  })),
})

const usualApplications = [
  application('sales', '客户管理', {
    客户: ['客户档案', '拜访记录', '客户公海'],
    合同: ['销售合同', '回款计划'],
  }),
  application('office', '行政办公', { 申请: ['用印申请', '会议室预订', '用车申请'], 通知: ['公司公告'] }),
  application('people', '人事服务', { 假勤: ['请假申请', '加班登记'], 档案: ['员工档案', '培训记录'] }),
  application('assets', '设备维保', { 设备: ['设备台账', '维保工单', '巡检计划'] }),
  application('finance', '费用报销', {}),
]

const tradeApplications = [
  application('finance', '费用报销', { 报销: ['差旅报销', '招待报销'] }),
  application('orders', '外贸订单', { 订单: ['询盘登记', '出口订单'], 单证: ['报关单', '信用证'] }),
  application('service', '售后服务', { 售后: ['客户投诉', '退换货'] }),
]

export const applicationsOf = (enterpriseId: string) =>
  enterpriseId === SECOND_COMPANY ? tradeApplications : usualApplications

const viewsNamed = (kind: string, names: string[]) =>
  names.map((erpSceneName, index) => ({
    erpSceneId: `view-${kind}-${index + 1}`,
    erpSceneName,
    createDate: sampleTime(-20 - index * 9, '10:15'),
  }))

/**
 * Returns three lists of diagrams: those of the company, those of the user, and the recently opened ones. The
 * first two diagrams of the company are also in the list of recently opened ones.
 */
function viewLists(kind: string, ofUnit: string[], personalErpSceneList: ReturnType<typeof viewsNamed>) {
  const enterpriseErpSceneList = viewsNamed(kind, ofUnit)
  return {
    enterpriseErpSceneList,
    personalErpSceneList,
    recentlyErpSceneList: enterpriseErpSceneList.slice(0, 2),
  }
}

export const sceneListsOf = (
  enterpriseId: string,
): Record<
  'enterpriseErpSceneList' | 'personalErpSceneList' | 'recentlyErpSceneList',
  ReturnType<typeof viewsNamed>
> =>
  enterpriseId === SECOND_COMPANY
    ? viewLists('trade', ['从询盘到出运', '供应商准入'], [])
    : viewLists('unit', ['从线索到回款', '采购与入库', '设备全生命周期'], viewsNamed('own', ['我的客户跟进']))

const pageKinds = {
  首页: '入口与待办汇总',
  列表页: '按状态筛选记录',
  详情页: '一条记录的全部信息',
  统计页: '按月汇总的图表',
}

/** The pages that users can pick for a menu. Only the menu `menu-repair` has its own list of pages. */
const commonPages = ['客户', '合同', '工单', '设备', '员工', '费用']
  .flatMap((subject) =>
    Object.entries(pageKinds).map(([kind, styleDesc]) => ({ styleName: subject + kind, styleDesc })),
  )
  .slice(0, 23)
  .map((page, index) => ({ styleId: `custom-page-${index + 1}`, ...page }))

/**
 * A long list of pages, to test whether pickers load all of it. A picker loads fewer than 40 pages in one
 * request, so it has to send a second request.
 */
const repairPages = ['电梯', '暖通', '强电', '消防', '给排水', '安防', '照明', '门禁', '停车', '幕墙']
  .flatMap((subject) => Object.entries(pageKinds).map(([kind, styleDesc]) => [subject + kind, styleDesc]))
  .map(([styleName = '', styleDesc], index) => ({
    styleId: `repair-page-${index + 1}`,
    styleName,
    styleDesc,
    menuId: 'menu-repair',
    menuName: '维保工单',
  }))

export const pageChoicesFor = (menuId: string) => (menuId === 'menu-repair' ? repairPages : commonPages)
