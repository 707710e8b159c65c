/**
 * The page's `type` for alumni who want to join an alumni association. On this page, they only choose the
 * association. They join it on `/userjoin/joinxiaoyou`, a page of the main module.
 */
export const ALUMNI_USER = 'xiaoyou_user'

export interface JoinTexts {
  /** The heading of the page, in two lines. */
  heading: [string, string]
  unit: string
  organ: string
  nothingFound: string
}

const texts = new Map<string, JoinTexts>([
  [
    'xiaoyou',
    {
      heading: ['搜索你学校的校友会，', '申请加入吧'],
      unit: '学校/校友会名称',
      organ: '所在院系/年级/班级',
      nothingFound: '没有找到学校/校友会',
    },
  ],
  [
    ALUMNI_USER,
    {
      heading: ['搜索校友会名称', '加入校友会'],
      unit: '校友会名称',
      organ: '',
      nothingFound: '没有找到校友会',
    },
  ],
])

const ofAnyUnit: JoinTexts = {
  heading: ['搜索你的单位/组织/团队，', '申请加入吧'],
  unit: '单位名称',
  organ: '所在机构',
  nothingFound: '没有找到单位',
}

export const joinTextsOf = (type: string): JoinTexts => texts.get(type) ?? ofAnyUnit
