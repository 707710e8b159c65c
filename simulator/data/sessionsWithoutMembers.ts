// Further conversations for the lists of the message centre: quiet groups, and messages from the system. They
// are not part of the sample world (`simulator/world/`), so they have no members.
import type { MessageSession } from '@/mobile/api/messageCenterApi'
import { inTurn } from './menus/sampleMenu'

const groups = [
  '羽毛球爱好者',
  '午餐拼单',
  '新员工培训',
  '滨江园区通知',
  '年会筹备',
  '读书会',
  '老同事',
  '项目复盘',
  '司机调度',
]

const systemTypes = '5 6 9 10 11 12 13 15 16 17 18 19 20 21 25 26 27 29'.split(' ')
const notices = [
  '系统通知',
  '审批提醒',
  '日程提醒',
  '考勤助手',
  '安全中心',
  '服务号',
  '活动报名',
  '账单',
  '投票',
]

export const sessionsWithoutMembers = (): MessageSession[] => [
  ...groups.map((sessionName, index) => ({
    sessionId: `session-group-${index + 1}`,
    sessionType: '2',
    sessionName,
    sessionPhoto: 'logo-group',
    targetEnterpriseName: '青禾科技有限公司',
    lastestContent: '好的，收到。',
  })),
  ...systemTypes.map((sessionType, index) => ({
    sessionId: `session-type-${sessionType}`,
    sessionType,
    sessionName: inTurn(notices, index) + (index < notices.length ? '' : '（旧）'),
    targetEnterpriseName: '青禾科技有限公司',
    lastestContent: '您有一条新的消息',
  })),
]
