// The tasks for the first customer, newest first.
import { sampleTime } from '../clock'
import { membersAs } from '../taskMembers'
import type { Task, WorkStatus } from '../workTypes'
import { COMPANY } from './units'

/**
 * `start` and `end` are days, counted from today. `members` are login names: the first person carries out the
 * task, the others track its progress.
 */
type Row = [title: string, status: WorkStatus, start: number, end: number, members: string]

const work: Row[] = [
  ['整理报价明细并发给客户确认', '2', -2, 2, 'liqiang wangfang'],
  ['复查机房布线整改情况', '2', -6, -1, 'chenjie'],
  ['起草年度服务合同', '1', 1, 6, 'zhangmin wangfang'],
  ['收集上海分公司的采购计划', '0', 2, 12, ''],
  ['搭建演示环境并导入脱敏样例数据，供客户三个部门的负责人试用', '3', -9, -5, 'chenjie liqiang zhangmin'],
  ['评估旧系统的数据迁移方案', '4', -8, 20, 'chenjie'],
  ['安排管理员培训', '1', 8, 9, 'liqiang'],
  ['准备两份同行业案例', '3', -11, -9, 'liqiang'],
  ['核对开票信息', '3', -12, -12, 'zhangmin'],
  ['制定售后响应方案', '2', -10, 15, 'wangfang chenjie'],
  ['完成需求调研', '3', -13, -10, 'wangfang liqiang'],
]

const approvals: Row[] = [
  ['云栖智能客户准入审批', '2', -3, 3, 'zhangmin'],
  ['九折报价申请', '3', -7, -5, 'zhangmin'],
]

const tasksFrom = (name: string, taskType: string, rows: Row[]) =>
  rows.map(([taskTitle, taskStatus, start, end, members], index): Task => {
    const ids = members
      .split(' ')
      .filter(Boolean)
      .map((login) => `identity-${login}`)
    return {
      taskId: `${name}-${index + 1}`,
      enterpriseId: COMPANY,
      taskTitle,
      taskStatus,
      taskType,
      identityId: index % 3 === 1 ? 'identity-liqiang' : 'identity-wangfang',
      members: [...membersAs('2', ids.slice(0, 1)), ...membersAs('3', ids.slice(1))],
      createDate: sampleTime(Math.min(start, -3 - index), '08:45'),
      startTime: sampleTime(start, '09:00'),
      endTime: sampleTime(end, '18:00'),
      businessId: 'customer-1',
      targetId: taskType === '03' && index % 4 === 0 ? 'item-2' : undefined,
    }
  })

export const tasksOfFirstCustomer = (): Task[] => [
  ...tasksFrom('task-customer', '03', work),
  ...tasksFrom('task-approval', '02', approvals),
]
