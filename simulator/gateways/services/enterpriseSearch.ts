import { categoryCodes } from '../../data/listedUnits'
import { allUnits } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { defineService, ok, type Db } from '../service'

/** Enterprises that exist only in the registry. They have no people and no gateway in the simulator. */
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

/** Finds units by name and category. An unknown category is ignored. */
function search(db: Db, port: string, name = '', category = '') {
  const isKnown = Object.values(categoryCodes).includes(category)
  const ours = allUnits(db)
    .filter(({ kind }) => !isKnown || categoryCodes[kind] === category)
    .map(({ enterpriseId, enterpriseName, enterpriseLogo, gateway, kind }) => ({
      enterpriseId,
      enterpriseName,
      enterpriseLogo,
      enterpriseCategory: categoryCodes[kind],
      domainGatewayUrl: gatewayUrl(gateway, port),
      businessDomainGateway: gatewayUrl(gateway, port),
    }))
  const all = [...ours, ...(isKnown ? [] : otherEnterprises)]
  return ok(all.filter(({ enterpriseName }) => enterpriseName.includes(name.trim())))
}

export default defineService('registry', (app, db) => {
  app.get('/registry/unauth/enterprise/queryRegistryCompanyByCategory/:category/:name?', (c) =>
    search(db, c.var.port, c.req.param('name'), c.req.param('category')),
  )
  app.get('/registry/unauth/enterprise/queryRegistryCompanyByName/:name', (c) =>
    search(db, c.var.port, c.req.param('name')),
  )
})
