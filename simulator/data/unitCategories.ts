import type { PublicBusinessDomain, UnitCategory } from '@/smallModules/api/unitRegistryApi'

/** The categories of units that users can create. */
export const unitCategories: UnitCategory[] = [
  {
    value: 'E001',
    label: '企业',
    desc: '客户、采购、人事与财务，适合公司、工厂和商户',
    icon: 'category-company',
    type: '',
  },
  {
    value: 'E004',
    label: '学校/校友会',
    desc: '校园服务、班级通讯录与校友活动',
    icon: 'category-school',
    type: 'xiaoyou',
  },
  {
    value: 'E002',
    label: '政府机构',
    desc: '公文、会议与督办',
    icon: 'category-government',
    type: '',
  },
  {
    value: 'E003',
    label: '商/协会',
    desc: '会员、活动与会费',
    icon: 'category-association',
    type: '',
  },
  {
    value: 'E005',
    label: '社区/物业',
    desc: '住户、报修与访客登记',
    icon: 'category-community',
    type: '',
  },
]

/**
 * Returns the name of a category. "E009" is a unit that belongs to one person. This category is missing in
 * `unitCategories`, because users create such units in a different form.
 */
export const categoryLabelOrCompany = (value: string | undefined): string =>
  value === 'E009' ? '个人商务中心' : (unitCategories.find((one) => one.value === value)?.label ?? '企业')

/**
 * Companies that share their servers. A unit without its own server uses the server of one of these
 * companies.
 */
export const publicDomains: PublicBusinessDomain[] = [
  {
    domainId: 'domain-east',
    domainName: '华东云服务区',
    serviceProvider: '杭州云栈数据服务有限公司',
    serviceProviderContact: '0571-88880001',
    domainLocation: '浙江省杭州市滨江区',
    servicePrice: '1980',
  },
  {
    domainId: 'domain-south',
    domainName: '华南云服务区',
    serviceProvider: '广州珠江信息技术有限公司',
    serviceProviderContact: '020-88880002',
    domainLocation: '广东省广州市黄埔区',
    servicePrice: '1680',
  },
  {
    domainId: 'domain-west',
    domainName: '西南云服务区',
    serviceProvider: '贵阳山海数据中心',
    serviceProviderContact: '0851-88880003',
    domainLocation: '贵州省贵阳市观山湖区',
    servicePrice: '980',
  },
]
