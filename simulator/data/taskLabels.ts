const identityId = 'identity-wangfang'

/**
 * The labels of all users. `labelAttr` is the number of the colour, counted from 1. 0 means that the label
 * has no colour.
 */
export const taskLabels = [
  { labelId: 'task-label-1', labelName: '重点跟进', labelAttr: 12, identityId },
  { labelId: 'task-label-2', labelName: '展会', labelAttr: 5, identityId },
  { labelId: 'task-label-3', labelName: '等对方回复', labelAttr: 14, identityId },
  { labelId: 'task-label-4', labelName: '下周例会讨论', labelAttr: 0, identityId },
  { labelId: 'task-label-5', labelName: '李强的待办', labelAttr: 18, identityId: 'identity-liqiang' },
]
