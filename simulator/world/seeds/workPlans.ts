// Trees of targets with three levels. Each tree divides the work for one customer into phases and steps.
import { sampleTime } from '../clock'
import type { Target } from '../workTypes'
import { COMPANY } from './units'

/** One tree for each of the customers 11 to 22. */
const plans = [
  '宁波甬舟船舶配件管理系统上线',
  '合肥翠微软件联合方案推广',
  '昆明春晓花卉直供项目',
  '天津渤湾化工安全巡检改造',
  '重庆山城汽车门店数字化',
  '郑州中禾粮油年度框架合作',
  '济南泉润环保设备监测平台',
  '福州榕荫物业收费系统升级',
  '大连滨澜水产冷链追溯',
  '无锡太湖微电子研究所实验室管理',
  '贵阳黔岭茶业会员商城',
  '云栖智能（上海）分公司推广',
]

const PHASES = [
  { name: '需求与方案', steps: ['现场调研', '编写方案并评审'] },
  { name: '实施与培训', steps: ['部署环境', '导入历史数据', '管理员培训'] },
  { name: '验收与回款', steps: [] },
]

const LEADERS = ['identity-wangfang', 'identity-liqiang', 'identity-zhangmin', 'identity-chenjie']
const personAt = (index: number) => LEADERS.slice(index % LEADERS.length).slice(0, 1)

function item(itemId: string, itemName: string, order: number, details: Partial<Target> = {}): Target {
  return {
    itemId,
    itemName,
    enterpriseId: COMPANY,
    itemType: '2',
    itemStatus: order % 3 ? '2' : '1',
    itemSpeedProgress: order % 3 ? 30 : 0,
    identityId: 'identity-wangfang',
    leaderIds: personAt(order),
    // Some targets have no participants.
    partyIds: order % 3 === 2 ? [] : [...personAt(order + 1), ...personAt(order + 2)],
    createDate: sampleTime(-20 - order, '09:00'),
    itemPlanStartTime: sampleTime(-10 - order, '08:30'),
    itemPlanEndTime: sampleTime(40 + order, '18:00'),
    ...details,
  }
}

export const workPlans = (): Target[] =>
  plans.flatMap((name, index) => {
    const root = `plan-${index + 11}`
    const phases = PHASES.flatMap((phase, at) => [
      item(`${root}-${at + 1}`, phase.name, index + at, { parentId: root }),
      ...phase.steps.map((step, number) =>
        item(`${root}-${at + 1}-${number + 1}`, step, index + at + number, {
          parentId: `${root}-${at + 1}`,
          // The steps have no planned end, because users often leave out the dates of small steps.
          itemPlanEndTime: undefined,
        }),
      ),
    ])
    return [item(root, name, index, { itemType: '1', businessId: `customer-${index + 11}` }), ...phases]
  })
