// What colleagues have written about the first customer: comments, summaries, work assignments and notices.
import { sampleTime } from '../../world/clock'
import { commentsAndReportsOnTargets } from '../commentsAndReportsOnTargets'
import { taskComments } from '../taskComments'
import { plainButtons } from './sampleButtons'
import { relatedRecordIdField, form, widget } from './sampleForm'
import { column, inTurn, systemColumn, type MenuSeed, type SampleRecord } from './sampleMenu'

const writers = ['identity-liqiang', 'identity-wangfang', 'identity-zhangmin', 'identity-chenjie']
const colors = ['#007aff', '#07a35a', '#ed7b2f']

/**
 * Creates a menu with its records. The first field is required, and its text is the title of the record. Each
 * row has one text for each field.
 */
function entryMenu(
  name: string,
  menuName: string,
  fields: Record<string, string>,
  rows: string[][],
  others: () => SampleRecord[] = () => [],
): MenuSeed {
  const keys = Object.keys(fields)
  const labelled = Object.entries(fields)
  const record = (row: string[], index: number): SampleRecord => ({
    id: `${name}-${index + 1}`,
    parentId: 'customer-1',
    identityId: inTurn(writers, index),
    createDate: sampleTime(-1 - index, `${17 - (index % 8)}:${10 + ((index * 13) % 50)}`),
    color: inTurn(colors, index),
    values: Object.fromEntries(keys.map((key, place) => [key, row[place] ?? ''])),
  })
  const widgets = labelled.map(([key, label], place) =>
    widget(key, label, { required: place === 0, placeholder: `请输入${label}` }),
  )
  return {
    menu: {
      meta: { menuId: `menu-${name}`, menuName, instantRoute: 'feedback' },
      titleKey: keys[0] ?? '',
      form: form([...widgets, relatedRecordIdField()]),
      columns: [
        ...labelled.slice(1).map(([key, label]) => column(key, label)),
        systemColumn('identity_id', '填写人'),
        systemColumn('create_date', '时间'),
      ],
      buttons: plainButtons,
    },
    // Also adds one entry to the record "prospect-1". The page of this record hides most lists of comments
    // and notices. The entry is needed to check that such a list stays hidden even if it is not empty.
    records: () => [
      ...rows.map(record),
      { ...record(rows.at(-1) ?? [], rows.length), parentId: 'prospect-1' },
      ...others(),
      ...commentsAndReportsOnTargets(`menu-${name}`),
    ],
  }
}

const reviews = [
  ['对方技术负责人很看重<b>数据迁移</b>，方案里要单独写一节。'],
  ['报价明细已经补充，请大家再核对一遍实施人天。'],
  ['财务确认可以分三期付款，首期不低于 30%。'],
  ['演示环境已准备好，账号发在沟通群里了。'],
  ['竞争对手下周也会去演示，我们最好赶在周二之前。'],
  ['上海分公司也有同样的需求，可以一起谈。'],
  ['初次沟通很顺利，客户对现有系统的响应速度不满意。'],
]

const summaries = [
  ['方案演示完成，客户认可整体思路。', '补充报价明细，约定商务谈判时间。'],
  ['完成机房现场勘查，布线需要整改。', '整改完成后再约验收。'],
  ['与财务部门确认了付款节奏。', '起草合同初稿。'],
  ['梳理了三个部门的 42 条需求。', '确定一期范围。'],
  ['完成竞品对比，我方在售后响应上占优。', '准备同行业案例。'],
  ['初次拜访，明确了决策人和预算范围。'],
]

const dispatches = [
  ['请陈杰周三上午到现场复查机房布线。'],
  ['请张敏整理合同初稿，周五前交法务审核。'],
  ['请李强准备两份同行业案例，演示时使用。'],
  ['请陈杰搭建演示环境，导入脱敏样例数据。'],
  ['请张敏核对客户的开票信息。'],
  ['请李强联系上海分公司，了解采购计划。'],
]

const notices = (titles: string, scope: string[]) =>
  titles.split(' ').map((title, index) => [title, inTurn(scope, index)])

const projectNotices = notices(
  '一期验收时间调整 周三现场复查安排 演示环境停机维护 需求评审会通知 项目周会改到下午 实施人员进场须知 数据迁移演练安排 培训课程表已发布 测试账号已开通 接口文档已更新 项目启动会通知 项目组成员名单',
  ['项目组全体', '实施组', ''],
)
const tradeNotices = notices(
  '合同初稿已发出 报价单第三版已确认 付款节奏调整 开票信息变更 法务审核意见 折扣申请已批准 招标文件已收到 资质材料已寄出 保密协议已签署 商务对接人变更 客户信用评估完成',
  ['销售部', '销售部、财务部'],
)

const content = { textarea_content: '内容' }
const notice = { input_title: '标题', input_scope: '通知范围' }

export default [
  entryMenu('review', '客户点评', content, reviews, taskComments),
  entryMenu('summary', '阶段总结', { textarea_content: '本期进展', textarea_next: '下一步' }, summaries),
  entryMenu('dispatch', '派单', content, dispatches),
  entryMenu('project-notice', '项目通知', notice, projectNotices),
  entryMenu('trade-notice', '商务通知', notice, tradeNotices),
]
