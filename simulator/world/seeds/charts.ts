// The organisation chart of each unit. The organisations, the posts and the generated people are created from
// these charts.
import { NON_STAFF } from '../types'
import { ALUMNI, COMPANY, LARGE_COMPANY, SCHOOL, SECOND_COMPANY } from './units'

export interface Branch {
  /** The organisation has the id "organ-" + `key`. */
  key: string
  name: string
  /**
   * The number of people who are generated for this organisation. The people in `cast.ts` are not included.
   */
  size: number
  /**
   * The posts of the generated people, in order. If there are more people than posts, the last post is used
   * for all the others.
   */
  posts: string[]
  children: Branch[]
  /**
   * The code of the directory to which this organisation and all organisations below it belong. Employees
   * have one directory, and pupils and alumni have another.
   */
  dataSource?: string
}

const branch = (
  key: string,
  name: string,
  size: number,
  posts: string[],
  children: Branch[] = [],
): Branch => ({
  key,
  name,
  size,
  posts,
  children,
})

/** Creates branches that only differ in their names. Numbers are added to `key`. */
const alike = (key: string, names: string[], make: (key: string, name: string) => Branch) =>
  names.map((name, index) => make(`${key}-${index + 1}`, name))

const teams = (key: string, names: string[], size: number, posts: string[]) =>
  alike(key, names, (teamKey, name) => branch(teamKey, name, size, posts))

const nonStaff = (top: Branch): Branch => ({ ...top, dataSource: NON_STAFF })

const salesRegion = (key: string, name: string, cities: string[]) =>
  branch(key, name, 1, ['大区经理'], teams(key, cities, 12, ['销售主管', '客户经理']))

const company = [
  branch('board', '总经理室', 3, ['总经理', '副总经理']),
  branch(
    'sales',
    '销售部',
    2,
    ['销售助理'],
    [
      salesRegion('sales-east', '华东大区', ['杭州组', '上海组', '南京组']),
      salesRegion('sales-south', '华南大区', ['广州组', '深圳组']),
      salesRegion('sales-north', '华北大区', ['北京组', '天津组']),
    ],
  ),
  branch(
    'office',
    '综合办公室',
    1,
    ['行政专员'],
    [
      branch('office-people', '人力资源组', 6, ['人事主管', '人事专员']),
      branch('office-services', '行政后勤组', 8, ['行政主管', '行政专员']),
    ],
  ),
  branch(
    'product',
    '产品研发部',
    1,
    ['研发总监'],
    [
      branch('product-design', '产品设计中心', 14, ['产品总监', '产品经理']),
      branch(
        'product-software',
        '软件开发中心',
        1,
        ['技术经理'],
        teams('product-software', ['平台组', '移动端组', '数据组', '测试组'], 22, ['开发组长', '软件工程师']),
      ),
    ],
  ),
  branch(
    'service',
    '客户服务部',
    1,
    ['服务总监'],
    [
      branch('service-delivery', '实施交付中心', 45, ['交付经理', '实施顾问']),
      branch('service-support', '售后支持与客户成功中心（含呼叫中心）', 30, ['客服主管', '客服专员']),
    ],
  ),
  branch('finance', '财务部', 9, ['财务经理', '会计']),
  branch('overseas', '海外事业部（筹）', 0, []),
]

const secondCompany = [
  branch('trade-office', '总经办', 2, ['副总经理', '总经理助理']),
  branch('trade-buying', '采购部', 8, ['采购经理', '采购专员']),
  branch(
    'trade-export',
    '外贸部',
    1,
    ['外贸经理'],
    teams('trade-export', ['欧美组', '东南亚组'], 7, ['业务主管', '外贸业务员']),
  ),
  branch('trade-store', '仓储部', 9, ['仓库主管', '仓管员']),
]

const classesOf = (key: string, grade: string, size: number, posts: string[]) =>
  teams(
    key,
    [1, 2, 3].map((number) => `${grade}（${number}）班`),
    size,
    posts,
  )

const school = [
  branch('school-head', '校长室', 2, ['副校长']),
  branch('school-studies', '教务处', 4, ['教务主任', '教务员']),
  branch(
    'school-teaching',
    '教研室',
    0,
    [],
    teams('school-teaching', ['语文组', '数学组', '英语组', '理科综合组'], 8, ['教研组长', '教师']),
  ),
  nonStaff(
    branch(
      'school-pupils',
      '在校学生',
      0,
      [],
      alike('school-pupils', ['高一', '高二', '高三'], (key, grade) =>
        branch(key, `${grade}年级`, 0, [], classesOf(key, grade, 30, ['班长', '学生'])),
      ),
    ),
  ),
]

const alumniYear = (key: string, year: number, grade: string) =>
  branch(key, `${year}届`, 0, [], classesOf(key, grade, 12, ['班级联络人', '校友']))

const alumni = [
  branch('alumni-office', '秘书处', 4, ['副秘书长', '干事']),
  nonStaff(
    branch(
      'alumni-senior',
      '高中部',
      0,
      [],
      [
        alumniYear('alumni-2003', 2003, '高三'),
        alumniYear('alumni', 2008, '高三'),
        alumniYear('alumni-2015', 2015, '高三'),
      ],
    ),
  ),
  nonStaff(branch('alumni-junior', '初中部', 0, [], [alumniYear('alumni-2012', 2012, '初三')])),
]

const cities = ['成都', '重庆', '武汉', '西安', '郑州', '长沙', '昆明', '贵阳', '兰州', '南宁']

const largeCompany = [
  branch(
    'group-head',
    '集团总部',
    0,
    [],
    teams('group-head', ['战略发展部', '财务管理部', '人力资源部', '信息技术部'], 25, ['部长', '专员']),
  ),
  // This organisation has so many members that the list is much longer than a screen.
  branch('group-calls', '全国客服中心', 599, ['中心主任', '客服代表']),
  ...alike('group', cities, (key, city) =>
    branch(
      key,
      `${city}分公司`,
      2,
      ['总经理', '副总经理'],
      [
        branch(
          `${key}-fleet`,
          '运输部',
          2,
          ['运输经理', '调度员'],
          teams(`${key}-fleet`, ['一车队', '二车队', '三车队'], 26, ['车队长', '驾驶员']),
        ),
        branch(`${key}-store`, '仓储部', 36, ['仓储经理', '仓管员']),
        branch(`${key}-market`, '市场部', 12, ['市场经理', '客户经理']),
      ],
    ),
  ),
]

export const charts: Record<string, Branch[] | undefined> = {
  [COMPANY]: company,
  [ALUMNI]: alumni,
  [SECOND_COMPANY]: secondCompany,
  [SCHOOL]: school,
  [LARGE_COMPANY]: largeCompany,
}

/** Returns these branches and all branches below them. Parents come before their children. */
export const allBranches = (branches: Branch[] = []): Branch[] =>
  branches.flatMap((one) => [one, ...allBranches(one.children)])

export const organIdOf = ({ key }: Branch): string => `organ-${key}`
