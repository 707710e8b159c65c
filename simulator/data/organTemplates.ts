// Organisations that the platform suggests to a new unit.
import type { OrganTemplate } from '@/enterprise/api/membersApi'

type Outline = [name: string, children?: Outline[]]

function grow([label, children = []]: Outline, organTemplateId: string, id = organTemplateId): OrganTemplate {
  const below = children.map((child, index) => grow(child, organTemplateId, `${id}-${index + 1}`))
  return { id, label, organTemplateId, children: below }
}

const service: Outline = [
  '服务型企业',
  [
    ['总经理办公室'],
    ['市场营销部', [['品牌推广组'], ['渠道拓展组']]],
    ['客户服务部', [['售前咨询组'], ['售后支持组']]],
    ['人事行政部'],
    ['财务部'],
  ],
]

const factory: Outline = [
  '生产制造企业',
  [
    ['生产部', [['一车间'], ['二车间']]],
    ['质量管理部'],
    ['采购与仓储部', [['采购组'], ['仓库']]],
    ['设备安全部'],
  ],
]

export const organTemplates = [grow(service, 'template-service'), grow(factory, 'template-factory')]
