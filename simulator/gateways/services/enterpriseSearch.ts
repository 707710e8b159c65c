import { allUnits } from '../../world/units'
import { defineService, ok } from '../service'

/** Registered, but with no people and no gateway in this world. */
const otherEnterprises = [
  '安泰电梯维保有限公司',
  '安泰消防工程有限公司',
  '恒通建材有限公司',
  '远航物流有限公司',
  '远山教育科技有限公司',
  '杭州清源暖通设备有限公司',
  '杭州启明电力工程有限公司',
  '宁波海川机电有限公司',
  '上海博远信息技术有限公司',
  '浙江省建筑设备安装与智能化工程技术研究院（滨江分院）有限公司',
].map((enterpriseName, index) => ({ enterpriseId: `registered-${index + 1}`, enterpriseName }))

export default defineService('registry', (app, db) => {
  app.get('/registry/unauth/enterprise/queryRegistryCompanyByCategory/:category/:name?', (c) => {
    const name = c.req.param('name')?.trim() ?? ''
    const found = [...allUnits(db), ...otherEnterprises].filter(({ enterpriseName }) =>
      enterpriseName.includes(name),
    )
    return ok(found.map(({ enterpriseId, enterpriseName }) => ({ enterpriseId, enterpriseName })))
  })
})
