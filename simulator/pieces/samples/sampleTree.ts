import { TransportFailure } from '@/common/http/failure'

export interface SampleNode {
  id: string
  name: string
  isOrgan: boolean
}

const DELAY_MS = 400

const organ = (name: string): SampleNode => ({ id: name, name, isOrgan: true })
const person = (name: string): SampleNode => ({ id: name, name, isOrgan: false })
const crowd = (title: string, length: number) =>
  Array.from({ length }, (_, at) => person(`${title}${at + 1}`))

export const sampleUnit = organ('样例单位')
const shaky = organ('海外部（首次加载失败）')

const levels: Record<string, SampleNode[]> = {
  样例单位: [organ('销售部'), shaky, organ('筹备组'), organ('生产基地（2000人）'), person('王芳')],
  销售部: [organ('华东大区重点客户与渠道合作伙伴联合服务中心'), person('王芳'), ...crowd('客户经理', 19)],
  华东大区重点客户与渠道合作伙伴联合服务中心: [person('李强')],
  [shaky.id]: [person('孙悦')],
  '生产基地（2000人）': crowd('技工', 2000),
}

/**
 * Returns a slow function for loading the levels of a tree. There are small, empty and very large levels, and
 * one that fails to load at the first attempt.
 */
export function createSampleLevelLoader(): (parent: SampleNode) => Promise<SampleNode[] | undefined> {
  let hasFailed = false
  return async (parent: SampleNode) => {
    await new Promise((resolve) => setTimeout(resolve, DELAY_MS))
    if (parent !== shaky || hasFailed) return levels[parent.id]
    hasFailed = true
    throw new TransportFailure('network', 'The sample fails once.')
  }
}
