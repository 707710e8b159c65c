// The types of work that the work report counts, and the texts of the work records.
import { reportMenuIds } from './menus/customerReports'

/**
 * `menuIds` connects a type of work with the menus whose records belong to it. A menu listed under
 * two types would belong to both; 'menu-visit', for example, is listed under '02' only.
 */
export const workTypes = [
  {
    category: '01',
    workTypeId: 'work-daily',
    workTypeName: '工作日报',
    notes: '提交',
    menuIds: ['menu-logged-daily', ...reportMenuIds],
  },
  {
    category: '02',
    workTypeId: 'work-business',
    workTypeName: '业务记录',
    notes: '新增',
    menuIds: ['menu-logged-visit', 'menu-logged-service', 'menu-visit', 'menu-order'],
  },
  {
    category: '03',
    workTypeId: 'work-comment',
    workTypeName: '工作点评',
    notes: '发表',
    menuIds: ['menu-logged-comment'],
  },
]

/**
 * Each pair holds the work that was done, then the next step.
 */
export const dailyContents = [
  ['整理客户回访记录，更新了三家客户的联系人。', '确认下周拜访安排'],
  ['完成报价单复核，与财务核对税率。', '把报价单发给客户'],
  ['参加项目例会，跟进接口联调中的两个问题。', '复测接口'],
  ['编写实施方案第二章，补充网络拓扑图。', '完成第三章'],
  ['处理售后工单 6 件，其中 1 件转交研发。', '回访转交的工单'],
  ['准备投标文件，收齐了资质证明。', '装订并封标'],
  ['培训新同事使用合同模板。', '整理培训问答'],
]

/**
 * Pairs of a customer and the outcome of the visit. `services` has the same order: customer first,
 * then the work.
 */
export const visits = [
  ['云栖智能', '对二期方案没有异议，等预算批复。'],
  ['苏州澄湖精密', '希望先看同行业案例。'],
  ['明德中学', '约定寒假前完成门禁改造。'],
  ['华川物流集团', '试点网点反馈良好，准备扩大范围。'],
]

export const services = [
  ['明德中学', '更换两台故障的闸机读卡器。'],
  ['华川物流集团', '调度看板升级到新版本。'],
  ['云栖智能', '恢复备份任务，检查磁盘空间。'],
]

/**
 * The texts may contain markup, as the first one does with its bold words.
 */
export const comments = [
  '进度<b>比计划快</b>，把经验写进周报里。',
  '客户的担心要单独回应，不要只发方案。',
  '数据核对得很仔细。',
  '下次请提前一天约会议室。',
]
