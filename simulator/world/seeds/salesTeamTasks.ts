// 25 tasks of the sales director (王芳) and her colleagues. Six of them are about a trade fair. One of these,
// "task-fair", has everything that a task can have.
import { sampleTime } from '../clock'
import { membersAs } from '../taskMembers'
import type { Task, WorkStatus } from '../workTypes'
import { COMPANY } from './units'

const WANG = 'identity-wangfang'
const LI = 'identity-liqiang'
const ZHANG = 'identity-zhangmin'
const CHEN = 'identity-chenjie'

/** `start` and `end` are days, counted from today. `executor` carries out the task. */
type Row = [
  title: string,
  status: WorkStatus,
  start: number,
  end: number,
  executor: string,
  creator: string,
  categoryId: string,
  more?: Partial<Task>,
]

const rows: Row[] = [
  ['审核第三季度销售预算', '1', 0, 3, WANG, ZHANG, 'task-sales'],
  ['确认云栖智能二期报价的折扣范围', '1', 0, 1, WANG, LI, 'task-contract'],
  ['回复澄湖精密关于样品交期的邮件', '1', -1, 0, WANG, LI, 'task-sales', { lacksFollowFlag: true }],
  ['复核上月回款明细并标出逾期客户', '1', -6, -2, WANG, ZHANG, 'task-contract'],
  ['准备周五销售例会的议程', '1', 1, 2, WANG, WANG, 'task-team'],
  ['面试华东大区客户经理候选人', '1', 2, 2, WANG, ZHANG, 'task-team'],
  ['签批新员工试用期考核表', '1', -2, 4, WANG, ZHANG, 'task-team'],
  ['更新产品手册中的成功案例', '1', 3, 10, WANG, WANG, 'task-content'],
  ['与法务确认标准合同的违约条款', '1', 1, 7, WANG, LI, 'task-contract'],
  ['整理年度渠道伙伴名单', '1', 4, 14, WANG, WANG, 'task-sales'],
  ['拟定下半年区域拜访计划', '1', 5, 19, WANG, WANG, 'task-sales'],
  ['制定销售部值班安排', '2', -1, 2, WANG, ZHANG, 'task-office', { followerIds: [WANG] }],
  ['跟进华川物流的试用反馈', '2', -5, 4, WANG, WANG, 'task-sales', { followerIds: [WANG] }],
  ['搬迁三楼样品间', '0', 3, 6, '', ZHANG, 'task-office'],
  ['更换会议室投影设备', '4', -12, 8, WANG, ZHANG, 'task-office'],
  ['完成上半年客户满意度调查', '3', -40, -20, WANG, WANG, 'task-sales'],
  ['归档去年的展会合同', '3', -60, -45, WANG, ZHANG, 'task-contract', { filedFlag: '1' }],
  ['核对团建活动报销单', '3', -15, -12, WANG, ZHANG, 'task-office'],
  ['录制新版产品介绍视频', '2', -8, 5, LI, WANG, 'task-content'],
]

const workTask = (
  [taskTitle, taskStatus, start, end, executor, identityId, categoryId, more]: Row,
  index: number,
): Task => ({
  taskId: `work-task-${index + 1}`,
  enterpriseId: COMPANY,
  taskTitle,
  taskStatus,
  taskType: '03',
  identityId,
  members: membersAs('2', executor ? [executor] : []),
  createDate: sampleTime(Math.min(start, 0) - 1 - (index % 3), `${10 + (index % 8)}:${10 + index}`),
  startTime: sampleTime(start, '08:30'),
  endTime: sampleTime(end, '17:30'),
  categoryId,
  ...more,
})

const fairTask = (name: string, taskTitle: string, details: Partial<Task>): Task => ({
  taskId: `task-${name}`,
  enterpriseId: COMPANY,
  taskTitle,
  taskStatus: '2',
  taskType: '03',
  identityId: WANG,
  members: [],
  createDate: sampleTime(-9, '09:12'),
  startTime: sampleTime(-9, '08:30'),
  endTime: sampleTime(12, '17:30'),
  categoryId: 'task-expo',
  boardName: '秋季市场活动',
  ...details,
})

const picture = (fileId: string) => ({ attachType: '1' as const, fileId })

const fair = (): Task[] => [
  fairTask('fair', '筹备秋季智能办公展会', {
    taskDesc: '展位 36 平方米，主推客户管理与移动考勤。\n开展前一周完成搭建和设备联调，现场安排两名讲解员。',
    members: [
      ...membersAs('2', [LI, CHEN]),
      ...membersAs('3', [ZHANG]),
      ...membersAs('4', [WANG]),
      ...membersAs('5', [ZHANG]),
    ],
    spendTime: 16.5,
    followerIds: [WANG],
    labelIds: ['task-label-1', 'task-label-2'],
    attachments: [
      ...['site-construction', 'news-meeting', 'product-laptop'].map(picture),
      {
        attachType: '2',
        fileId: 'document-contract',
        fileName: '展位租赁合同.pdf',
        fileType: 'application/pdf',
        fileSize: 486_400,
      },
      {
        attachType: '2',
        fileId: 'document-minutes',
        fileName: '展会筹备会纪要.txt',
        fileType: 'text/plain',
        fileSize: 1_536,
      },
    ],
    businessId: 'product-1',
    reportCategoryId: 'category-sales',
  }),
  fairTask('fair-booth', '确认展位搭建图和施工单位', {
    parentTaskId: 'task-fair',
    members: membersAs('2', [LI]),
    endTime: sampleTime(-3, '07:30'),
    createDate: sampleTime(-8, '10:05'),
  }),
  fairTask('fair-demo', '准备演示设备和样例数据', {
    parentTaskId: 'task-fair',
    members: membersAs('2', [CHEN]),
    endTime: sampleTime(6, '17:30'),
    createDate: sampleTime(-7, '15:40'),
  }),
  fairTask('fair-invitations', '向老客户发送参展邀请函', {
    parentTaskId: 'task-fair',
    members: membersAs('2', [LI, ZHANG]),
    taskStatus: '3',
    endTime: sampleTime(-2, '17:30'),
    createDate: sampleTime(-6, '11:20'),
  }),
  fairTask('fair-leaflets', '印制展会宣传折页', {
    taskStatus: '1',
    members: membersAs('2', [WANG]),
    categoryId: 'task-content',
    createDate: sampleTime(-4, '14:15'),
  }),
  fairTask('fair-hotel', '预订展会期间的酒店', {
    taskStatus: '1',
    members: membersAs('2', [WANG]),
    createDate: sampleTime(-2, '16:30'),
  }),
]

export const salesTeamTasks = (): Task[] => [...fair(), ...rows.map(workTask)]
