// The tasks that belong to the yearly goals.
import { sampleTime } from '../clock'
import { membersAs } from '../taskMembers'
import type { Task, WorkStatus } from '../workTypes'
import { FULL_TARGET } from './goals'
import { COMPANY } from './units'

/**
 * `end` is the offset for `sampleTime`, and `executor` is a login name without the "identity-"
 * prefix.
 */
type Row = [title: string, status: WorkStatus, end: number, executor: string, targetId?: string]

/**
 * The suffixes are positions in `BRANCHES` of `goals.ts`: "-1-1-2" is branch 1, part 1, step 2.
 * Reordering that tree moves these tasks to other targets.
 */
const rows: Row[] = [
  ['整理重点客户名单', '3', -3, 'chenjie'],
  ['制作华东区客户地图', '2', 4, 'liqiang', `${FULL_TARGET}-1`],
  ['预约浦东三家企业的拜访时间', '2', 2, 'liqiang', `${FULL_TARGET}-1-1-2`],
  ['编写招标资质清单', '1', 6, 'zhangmin', `${FULL_TARGET}-2-1-2`],
  ['核对上月新签合同额', '2', -1, 'zhangmin'],
  ['准备渠道大会的演示环境', '4', 12, 'chenjie'],
  ['收集各区下季度预测', '1', 9, 'liqiang'],
]

/**
 * The creation offsets run from -9 to -15, so every task is created before its start at -8.
 */
export const goalTasks = (): Task[] =>
  rows.map(([taskTitle, taskStatus, end, executor, targetId = FULL_TARGET], index) => ({
    taskId: `goal-task-${index + 1}`,
    enterpriseId: COMPANY,
    taskTitle,
    taskStatus,
    targetId,
    identityId: 'identity-zhangmin',
    members: membersAs('2', [`identity-${executor}`]),
    createDate: sampleTime(-9 - index, '10:30'),
    startTime: sampleTime(-8, '09:00'),
    endTime: sampleTime(end, '18:00'),
  }))
