import type { Choice, Question } from '@/smallModules/questions/questions'
import type { PostType, Unit } from '../types'
import { units } from './units'

const choices = (...labels: string[]): Choice[] =>
  labels.map((label, index) => ({ label, value: String(index + 1) }))

const ask = (
  type: Question['type'],
  name: string,
  model: string,
  options: Question['options'] = {},
): Question => ({
  type,
  name,
  model,
  options,
  fieldValue: type === 'checkbox' ? [] : '',
})

/** The questions for employees. There is one question of every type. */
const staffQuestions = [
  ask('input', '工号', 'userCode', { required: true }),
  ask('radio', '用工方式', 'employment', { options: choices('全职', '兼职', '劳务派遣') }),
  ask('select', '办公地点', 'office', { options: choices('滨江总部', '上海分公司', '广州分公司') }),
  ask('checkbox', '擅长的工作', 'skills', {
    options: choices('客户沟通', '方案设计', '现场实施', '数据分析'),
  }),
  ask('date', '入职日期', 'entryDay'),
  ask('textarea', '自我介绍', 'introduction'),
]

const alumniQuestions = [
  ask('input', '毕业年份', 'graduation', { required: true }),
  ask('input', '班主任姓名', 'teacher'),
  ask('radio', '是否愿意参加校友活动', 'activities', { options: choices('愿意', '暂不参加') }),
]

const pupilQuestions = [
  ask('input', '学生姓名', 'pupil', { required: true }),
  ask('radio', '与学生的关系', 'relation', { options: choices('父亲', '母亲', '其他监护人') }),
]

const standard: Record<Unit['kind'], [name: string, questions: Question[]][]> = {
  company: [
    ['员工', staffQuestions],
    ['实习生', [ask('input', '就读学校', 'school')]],
    ['合作伙伴', []],
  ],
  alumni: [
    ['校友', alumniQuestions],
    ['教师', []],
  ],
  school: [
    ['教师', []],
    ['家长', pupilQuestions],
  ],
}

/** People who apply to join cannot choose this post type. Only an administrator can give it to a member. */
const MANAGER = '管理人员'

export const standardPostTypes = ({ enterpriseId, kind }: Unit): PostType[] =>
  [...standard[kind], [MANAGER, []] as const].map(([postTypeName, questions], index) => ({
    postTypeId: `post-type-${enterpriseId}-${index + 1}`,
    postTypeName,
    enterpriseId,
    isOpen: postTypeName !== MANAGER,
    questions: structuredClone(questions) as Question[],
  }))

export const postTypes = (): PostType[] => units.flatMap(standardPostTypes)
