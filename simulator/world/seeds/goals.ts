// The yearly goals of the company, stored as targets. The first goal is the root of a tree with four levels.
// The target list shows all goals, and also most branches directly below the first goal.
import { sampleTime } from '../clock'
import type { Target, WorkStatus } from '../workTypes'
import { COMPANY } from './units'

/** This target has every kind of data that a target can have. `EMPTY_TARGET` has none of it. */
export const FULL_TARGET = 'goal-1'
export const EMPTY_TARGET = 'goal-2'
/** The description of this target contains a malicious script. */
export const HOSTILE_TARGET = 'goal-3'
/** The description of this target is only a picture. */
export const PICTURE_TARGET = 'goal-4'

type Row = [name: string, leader: string, party: string, status: WorkStatus, progress: number]

/** Each goal also has a record, in one of the menus of `data/menus/annualGoals.ts`. */
export const goalRows: Row[] = [
  ['全年新签合同额 3000 万元', 'wangfang liqiang', 'zhangmin chenjie', '2', 46],
  ['梳理销售流程文档', '', '', '1', 0],
  ['清理历史客户资料', 'liqiang', '', '2', 20],
  ['更新展厅布置', 'zhangmin', 'wangfang', '2', 60],
  ['客户满意度提升到 95 分', 'wangfang', 'chenjie', '2', 72],
  ['移动考勤产品上线三个新版本', 'chenjie', 'wangfang liqiang', '2', 33],
  ['重点客户续约率不低于 90%', 'wangfang', 'liqiang', '2', 81],
  ['建立售后响应制度', 'zhangmin', '', '3', 100],
  ['完成信息安全等级保护测评', 'chenjie', 'zhangmin', '4', 55],
  ['华南地区开拓 12 家新客户', 'liqiang', 'wangfang', '2', 25],
  ['全员参加产品认证培训', 'zhangmin', 'wangfang liqiang chenjie', '2', 64],
  ['编写三份行业解决方案', 'wangfang', 'zhangmin', '1', 0],
  ['参加春季智能办公展会', 'liqiang', 'chenjie', '3', 100],
  ['应收账款周转天数降到 45 天', 'zhangmin', 'wangfang', '2', 38],
  ['引入两家渠道合作伙伴', 'liqiang', '', '1', 5],
  ['官网改版并增加在线演示', 'chenjie', 'wangfang', '2', 50],
  ['差旅费用比去年降低 10%', 'wangfang', 'zhangmin', '2', 41],
  ['客户管理系统数据质量检查', 'zhangmin', 'liqiang', '4', 15],
  ['组织两次客户开放日', 'wangfang', 'liqiang zhangmin', '1', 0],
  ['新员工三个月内独立上岗', 'zhangmin', 'wangfang', '2', 58],
]

const DESCRIPTIONS: Record<string, string | undefined> = {
  [FULL_TARGET]:
    '<p>以<b>存量客户增购</b>和<b>新行业突破</b>两条线推进，全年新签合同额不低于 3000 万元。</p><ol><li>上半年完成 1200 万元</li><li>每月 5 日前更新进度</li></ol>',
  [HOSTILE_TARGET]:
    '<p>先清理<b>三年</b>没有往来的客户。</p><img src="data:," hidden onerror="window.targetScriptRan = \'description\'"><script>window.targetScriptRan = \'script\'</script>',
  [PICTURE_TARGET]: '<p><img src="file:site-office"></p>',
}

const people = (names: string) =>
  names
    .split(' ')
    .filter(Boolean)
    .map((name) => `identity-${name}`)

function goal([itemName, leaders, parties, itemStatus, itemSpeedProgress]: Row, index: number): Target {
  const itemId = `goal-${index + 1}`
  const isEmpty = itemId === EMPTY_TARGET
  return {
    itemId,
    itemName,
    itemStatus,
    itemSpeedProgress,
    enterpriseId: COMPANY,
    itemType: '2',
    identityId: index % 4 === 3 ? 'identity-liqiang' : 'identity-wangfang',
    leaderIds: people(leaders),
    partyIds: people(parties),
    createDate: sampleTime(-34 - 2 * index, '09:05'),
    itemPlanStartTime: isEmpty ? undefined : sampleTime(-30 - index, '00:00'),
    itemPlanEndTime: isEmpty ? undefined : sampleTime(25 + 9 * index, '00:00'),
    itemFinishedTime: itemStatus === '3' ? sampleTime(-3 - index, '00:00') : undefined,
    describe: DESCRIPTIONS[itemId],
    businessId: `annual-${index + 1}`,
    isListed: true,
  }
}

/** The tree below the first goal: its branches, the parts of each branch, and the steps of each part. */
const BRANCHES = {
  '华东地区新签 1200 万元': {
    上海重点客户: ['云栖智能上海分公司签约', '拜访浦东新区三家制造企业', '参加临港园区对接会'],
    江浙渠道: ['与宁波代理商签年度协议', '培训渠道的售前人员'],
  },
  '华北地区新签 800 万元': {
    北京项目: ['跟进两个招标项目', '准备资质材料'],
    天津与河北: ['渤湾化工二期报价', '石家庄客户回访'],
  },
  '老客户增购 700 万元': {
    增购名单: ['按使用量排出前 30 家', '为每家指定负责人'],
    续约方案: ['整理三档续约价格', '法务审核新版合同'],
  },
  内部支撑: {
    售前支持: ['补齐两套演示环境', '更新报价模板'],
    数据看板: ['每周公布各区进度', '接入回款数据'],
  },
}

function branches(): Target[] {
  const node = (itemId: string, itemName: string, order: number, details: Partial<Target> = {}): Target => ({
    itemId,
    itemName,
    parentId: itemId.slice(0, itemId.lastIndexOf('-')),
    enterpriseId: COMPANY,
    itemType: '2',
    itemStatus: order % 3 ? '2' : '1',
    itemSpeedProgress: order % 3 ? 20 + 10 * order : 0,
    identityId: 'identity-wangfang',
    leaderIds: people(order % 2 ? 'liqiang' : 'wangfang'),
    partyIds: people(order % 3 ? 'zhangmin' : ''),
    createDate: sampleTime(-28, '10:00'),
    itemPlanStartTime: sampleTime(-20 + order, '00:00'),
    itemPlanEndTime: sampleTime(40 + order, '00:00'),
    ...details,
  })
  return Object.entries(BRANCHES).flatMap(([branch, parts], at) => {
    const id = `${FULL_TARGET}-${at + 1}`
    // The last of the `BRANCHES` is not a target. It only groups other targets.
    const isPlain = at === 3
    const children = Object.entries(parts).flatMap(([part, steps], place) => {
      const partId = `${id}-${place + 1}`
      const leaves = steps.map((step, number) => node(`${partId}-${number + 1}`, step, number + place))
      return [node(partId, part, place + at), ...leaves]
    })
    return [node(id, branch, at + 1, isPlain ? { itemType: '1' } : { isListed: true }), ...children]
  })
}

export const goals = (): Target[] => [...goalRows.map(goal), ...branches()]
