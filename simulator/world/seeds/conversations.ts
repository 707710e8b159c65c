/*
 * Supplies the chat sessions that exist at the start, each with one message. Members and senders
 * are identity ids, not user ids, and the links to goals, customers and tasks are plain ids as
 * well. Each call builds new objects and asks `sampleTime` for the times again, so they are not
 * fixed when the module loads.
 */
import { sampleTime } from '../clock'
import type { Conversation } from '../types'
import { FULL_TARGET } from './goals'

/**
 * These ids must match the ones that `cast.ts` creates from the login names. `WANG` is the first
 * identity of wangfang, not the additional one in the second company.
 */
const WANG = 'identity-wangfang'
const LI = 'identity-liqiang'
const ZHANG = 'identity-zhangmin'
const CHEN = 'identity-chenjie'

/**
 * `WANG` is a member of every session, and each sender is also a member. `unread` is keyed by
 * identity id and is set by hand, not counted from `messages`. The meaning of `businessId` varies
 * even within one type: for type '14' it is a goal in one session and a customer in another.
 */
export const conversations = (): Conversation[] => [
  {
    sessionId: 'session-liqiang',
    sessionType: '1',
    memberIds: [WANG, LI],
    messages: [{ identityId: LI, content: '报价单已经发给客户了。', time: sampleTime(-1, '16:42') }],
  },
  {
    sessionId: 'session-sales',
    sessionType: '2',
    sessionName: '销售部工作群',
    memberIds: [WANG, LI, ZHANG],
    messages: [{ identityId: WANG, content: '周会改到下午三点。', time: sampleTime(-2, '09:15') }],
  },
  {
    sessionId: 'session-presales',
    sessionType: '2',
    sessionName: '售前技术支持群',
    memberIds: [WANG, LI, CHEN],
    messages: [{ identityId: CHEN, content: '演示环境已经更新。', time: sampleTime(-3, '11:20') }],
  },
  {
    sessionId: 'session-payments',
    sessionType: '2',
    sessionName: '合同与回款跟进群',
    memberIds: [WANG, ZHANG],
    messages: [{ identityId: ZHANG, content: '本月的发票周五前开完。', time: sampleTime(-4, '15:05') }],
  },
  {
    sessionId: 'session-delivery',
    sessionType: '4',
    sessionName: '云栖智能一期交付',
    memberIds: [WANG, LI, CHEN],
    messages: [{ identityId: CHEN, content: '机房布线整改后再约验收。', time: sampleTime(-1, '14:20') }],
    businessId: 'customer-1',
    taskId: 'task-delivery',
    unread: { [WANG]: 3 },
  },
  {
    sessionId: 'session-fair',
    sessionType: '4',
    sessionName: '秋季智能办公展会',
    sessionPhoto: 'site-construction',
    memberIds: [WANG, LI, ZHANG, CHEN],
    messages: [
      { identityId: LI, content: '展位图纸已上传，请大家下午五点前确认。', time: sampleTime(0, '08:20') },
    ],
    taskId: 'task-fair',
  },
  {
    sessionId: 'session-quotation',
    sessionType: '7',
    memberIds: [WANG, ZHANG],
    messages: [{ identityId: ZHANG, content: '云栖的合同初稿我下午发你。', time: sampleTime(0, '08:35') }],
    businessId: 'customer-1',
    unread: { [WANG]: 1 },
  },
  {
    sessionId: 'session-goal',
    sessionType: '14',
    sessionName: '全年新签目标推进',
    memberIds: [WANG, LI, ZHANG, CHEN],
    messages: [
      { identityId: LI, content: '华东的预测金额已经更新，请大家看一下。', time: sampleTime(-1, '17:30') },
    ],
    businessId: FULL_TARGET,
  },
  {
    sessionId: 'session-customer-news',
    sessionType: '14',
    sessionName: '云栖智能动态',
    memberIds: [WANG, LI, ZHANG],
    messages: [{ identityId: LI, content: '客户刚刚完成了 B 轮融资。', time: sampleTime(-3, '10:05') }],
    businessId: 'customer-1',
  },
]
