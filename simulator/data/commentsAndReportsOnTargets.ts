// What colleagues have written about targets: comments, summaries, notices, reports and work assignments.
import { sampleTime } from '../world/clock'
import { FULL_TARGET, HOSTILE_TARGET } from '../world/seeds/goals'
import { inTurn, type SampleRecord } from './menus/sampleMenu'

const WRITERS = ['liqiang', 'zhangmin', 'chenjie', 'wangfang']

const planted = (place: string) =>
  `客户名单已核对一遍。<img src="data:," hidden onerror="window.targetScriptRan = '${place}'">`

/** The texts about the target that has every kind of data (`FULL_TARGET`), by menu id. */
const texts: Record<string, string[] | undefined> = {
  'menu-comment': [
    '华东的进度比预期快，可以把目标再往上提一点。',
    '上海那边的合同需要总部法务尽快回复。',
    '第三季度要留意展会期间的商机登记。',
    '建议每周一同步一次重点客户的变化。',
    '渠道的返点政策还没有定，影响江浙两省。',
    '增购名单我已经补充了使用量数据。',
    '收到，我来跟进华北的两个招标。',
  ],
  'menu-summary': [
    '上月新签 286 万元，完成月计划的 95%。',
    '完成 12 家重点客户的走访，确认 4 家增购意向。',
    '渠道大会邀请了 18 家代理商。',
    '整理了三档续约价格，已报公司审批。',
    '参加临港园区对接会，收集 23 条线索。',
    '完成销售人员的分区调整。',
  ],
  'menu-trade-notice': ['本周五下午召开目标推进会', '请各区在月底前更新预测金额', '新版报价模板已启用'],
  'menu-progress': [
    '浦东三家制造企业已拜访两家，第三家约在下周。',
    '宁波代理商的年度协议进入盖章流程。',
    '北京两个招标项目的资质材料已备齐。',
    '渤湾化工二期的报价已提交。',
    '前 30 家增购名单已指定负责人。',
    '演示环境新增一套移动考勤数据。',
    '完成第一版数据看板，每天更新。',
  ],
  'menu-dispatch': [
    '请李强周四前确认上海分公司的签约时间。',
    '请张敏把续约价格表发给各区负责人。',
    '请陈杰为渠道培训准备演示账号。',
    '请李强整理临港对接会的线索并分派。',
    '请张敏核对上月的回款数据。',
    '请陈杰更新数据看板的口径说明。',
  ],
}

function entry(menuId: string, targetId: string, text: string, index: number): SampleRecord {
  const isNotice = menuId === 'menu-trade-notice'
  return {
    id: `${targetId}-${menuId.replace('menu-', '')}-${index + 1}`,
    targetId,
    identityId: `identity-${inTurn(WRITERS, index)}`,
    createDate: sampleTime(-1 - index, `${17 - (index % 8)}:${10 + ((index * 13) % 50)}`),
    values: isNotice ? { input_title: text, input_scope: '销售部' } : { textarea_content: text },
  }
}

export const commentsAndReportsOnTargets = (menuId: string): SampleRecord[] => [
  ...(texts[menuId] ?? []).map((text, index) => entry(menuId, FULL_TARGET, text, index)),
  ...(['menu-comment', 'menu-progress', 'menu-summary'].includes(menuId)
    ? [entry(menuId, HOSTILE_TARGET, planted(menuId), 0)]
    : []),
]
