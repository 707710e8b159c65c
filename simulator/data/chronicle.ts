// Sample data that some sample pages show in their lists: the milestones of a project, and the company's
// training videos.
import { sampleDay } from '../world/clock'
import { inTurn } from './menus/sampleMenu'

// prettier-ignore
const steps = [
  ['验收', 'identity-wangfang', '客户签署验收单，转入运维。'],
  ['试运行', 'identity-liqiang', '连续运行两周，处理问题九项。'],
  ['培训', 'identity-zhangmin', ''],
  ['联调', 'identity-liqiang', '扫码枪、分拣线与库存系统全部接通。'],
  ['设备进场', 'identity-chenjie', '货架与传感器到货，清点无误。'],
  ['方案确认', 'identity-wangfang', '双方确认库位编码和盘点流程。'],
] as const

const STORES = ['四号库', '三号库', '二号库', '一号库']

/** Sorted by day, newest first. */
export const projectMilestones = () =>
  STORES.flatMap((store) =>
    steps.map(([step, identityId, note]) => ({ title: store + step, identityId, note })),
  ).map((step, index) => ({ ...step, day: sampleDay(-2 - index * 5) }))

const lessons = [
  ['三分钟学会发起审批', 'product-laptop'],
  ['设备巡检：从扫码到上报故障的完整流程', 'product-gear'],
  ['仓库盘点', 'site-factory'],
  ['施工现场安全须知，进场前必看', 'site-construction'],
  ['读懂经营看板', 'news-growth'],
  ['如何组织一场客户会议', 'news-meeting'],
  ['新员工园区导览', 'site-office'],
] as const

export const trainingVideos = ['入门', '进阶', '答疑', '案例'].flatMap((level, round) =>
  lessons.map(([title, coverId], index) => ({
    videoId: `video-${round * lessons.length + index + 1}`,
    title: `${title}（${level}）`,
    coverId,
    length: inTurn(['03:12', '08:45', '05:30', '12:06', '04:18'], round + index),
  })),
)
