// The change logs of targets, and the links that users have made between targets.
import { sampleTime } from '../clock'
import type { StoredBinding, TargetChange } from '../workTypes'
import { FULL_TARGET, HOSTILE_TARGET } from './goals'

type Row = [daysAgo: number, time: string, loginName: string, text: string]

const log: Row[] = [
  [0, '09:12', 'liqiang', '把进度改为 <b>46%</b>'],
  [1, '16:40', 'wangfang', '添加了参与人 <b>陈杰</b>'],
  [3, '11:05', 'zhangmin', '添加了评论'],
  [5, '14:30', 'liqiang', '把进度改为 <b>38%</b>'],
  [8, '10:20', 'wangfang', '把计划结束时间改为 <b>12月31日</b>'],
  [12, '17:55', 'liqiang', '添加了报告'],
  [15, '09:40', 'chenjie', '创建了任务 <b>整理重点客户名单</b>'],
  [20, '13:15', 'wangfang', '把进度改为 <b>25%</b>'],
  [26, '15:00', 'wangfang', '关联了 <b>客户满意度提升到 95 分</b>'],
  [31, '10:10', 'wangfang', '把状态改为 <b>进行中</b>'],
  [33, '09:30', 'wangfang', '把负责人改为 <b>王芳、李强</b>'],
  [34, '09:05', 'wangfang', '创建了目标'],
]

const change =
  (itemId: string) =>
  ([daysAgo, time, loginName, text]: Row): TargetChange => ({
    itemId,
    identityId: `identity-${loginName}`,
    time: sampleTime(-daysAgo, time),
    text,
  })

/** The changes of each target, newest first. */
export const targetChanges = (): TargetChange[] => [
  ...log.map(change(FULL_TARGET)),
  change(HOSTILE_TARGET)([
    2,
    '10:00',
    'liqiang',
    '修改了描述 <img src="data:," hidden onerror="window.targetScriptRan = \'log\'">',
  ]),
]

const binding = (id: string, sourceItemId: string, targetItemId: string): StoredBinding => ({
  id,
  sourceItemId,
  targetItemId,
})

export const boundTargetPairs = (): StoredBinding[] => [
  binding('binding-1', FULL_TARGET, 'goal-5'),
  binding('binding-2', FULL_TARGET, 'goal-8'),
  binding('binding-3', 'goal-6', FULL_TARGET),
]
