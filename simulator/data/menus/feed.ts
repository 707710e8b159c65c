// Posts of three units for their partner units, and the comments on these posts.
import { sampleTime } from '../../world/clock'
import { ALUMNI, COMPANY, SCHOOL } from '../../world/units'
import { uploadedPicture, type Picture } from './portals/articleMenu'
import { plainButtons } from './sampleButtons'
import { choices, form, formTitle, widget } from './sampleForm'
import { column, inTurn, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const POST_COUNT = 300
const UNREAD_COUNT = 4

export const feedTopics = choices({
  news: '要闻',
  project: '项目',
  product: '产品',
  life: '生活',
  campus: '校园',
})

const authors = {
  [COMPANY]: '青禾科技有限公司',
  [SCHOOL]: '明德中学',
  [ALUMNI]: '明德中学校友会',
}

// prettier-ignore
const ALBUM: Picture[] = [
  'news-outing', 'school-sports', 'news-meeting', 'site-campus', 'product-tea', 'school-library',
  'news-award', 'school-lab', 'site-office', 'site-factory', 'news-growth', 'site-construction',
]

type Story = [title: string, topic: string, unit: keyof typeof authors, summary: string, pictures: Picture[]]

// prettier-ignore
const stories: Story[] = [
  ['客户开放日回顾', 'news', COMPANY, '四十家客户走进研发中心，现场体验了新版巡检和审批。', ['news-meeting']],
  ['校友徒步活动相册', 'life', ALUMNI, '从青龙湖到北山，六十位校友和家人走完了全程。', ALBUM],
  ['信息技术实践课开始报名', 'campus', SCHOOL, '面向高一、高二年级，每班限二十人，周五截止。', []],
  ['智能仓储项目进展', 'project', COMPANY, '二号库完成联调，盘点时间从两天缩短到半天。', ['site-factory']],
  ['科学实验社成果展', 'campus', SCHOOL, '十二个小组展示了水质监测和小气象站。', ['school-lab']],
  ['移动办公更新说明', 'product', COMPANY, '弱网下也能填单，草稿自动保存，列表打开更快。', []],
  ['校友企业走访记', 'news', ALUMNI, '走访三家校友企业，带回十八个实习岗位。', ['site-office', 'site-factory', 'news-meeting']],
  ['设备预警试点报告', 'product', COMPANY, '试点工厂的非计划停机减少了两成。', ['product-gear']],
  ['图书角捐赠清单', 'life', ALUMNI, '本期收到图书四百余册，已送到母校图书馆。', ['school-library']],
  ['新校区施工简报', 'project', SCHOOL, '实验楼主体封顶，运动场开始铺设跑道。', ['site-construction']],
]

const posts: SampleMenu = {
  meta: { menuId: 'menu-feed', menuName: '伙伴动态', instantRoute: 'feed' },
  titleKey: 'input_title',
  form: form([
    formTitle('伙伴动态'),
    widget('input_title', '标题', { required: true, placeholder: '请输入标题' }),
    widget('select_topic', '栏目', { options: feedTopics, showLabel: true, placeholder: '请选择' }),
    widget('textarea_summary', '内容', { placeholder: '请输入内容' }),
    widget('imageupload_cover', '图片'),
    widget('input_unit', '发布单位', { disabled: true }),
    widget('input_unitId', '单位编号', { hidden: true }),
    widget('number_likes', '点赞数', { disabled: true }),
    widget('radio_featured', '推荐', { options: choices({ '1': '已推荐', '0': '未推荐' }), showLabel: true }),
  ]),
  searchForm: form([
    widget('input_unit', '发布单位', { placeholder: '请输入单位名称' }),
    widget('numberrange_likes', '点赞数'),
  ]),
  columns: [column('input_unit', '发布单位'), systemColumn('create_date', '发布时间')],
  buttons: plainButtons,
  children: [{ menuId: 'menu-feedComment', group: '互动' }],
}

function post(index: number) {
  const [title, topic, unit, summary, pictures] = inTurn(stories, index)
  const issue = Math.ceil((POST_COUNT - index) / stories.length)
  return {
    id: `feed-${index + 1}`,
    createDate: sampleTime(-1 - index, inTurn(['16:20', '09:05', '14:45'], index)),
    readFlag: index < UNREAD_COUNT ? '1' : '2',
    businessStatus: inTurn(['1', '3', '2'], index),
    values: {
      input_title: `${title}（第${issue}期）`,
      select_topic: topic,
      textarea_summary: summary,
      imageupload_cover: pictures.map((id) => uploadedPicture(id)),
      input_unit: authors[unit],
      input_unitId: unit,
      number_likes: ((index + 1) * 37) % 301,
      radio_featured: index % 4 === 1 ? '1' : '0',
    },
  }
}

const comments: SampleMenu = {
  meta: { menuId: 'menu-feedComment', menuName: '留言', instantRoute: 'feedComment' },
  titleKey: 'input_words',
  form: form([formTitle('留言'), widget('input_words', '留言', { required: true, placeholder: '说点什么' })]),
  columns: [systemColumn('create_date', '留言时间')],
  buttons: plainButtons,
}

/** Creates the comment on a post. Every second post has one. */
const comment = (index: number) => ({
  id: `feedComment-${index + 1}`,
  parentId: `feed-${index * 2 + 1}`,
  identityId: inTurn(['identity-liqiang', 'identity-zhangmin'], index),
  createDate: sampleTime(-1 - index * 2, '18:30'),
  values: { input_words: inTurn(['收获很大，期待下一期。', '请问在哪里报名？', '已转给同事学习。'], index) },
})

const many = <Row>(length: number, make: (index: number) => Row) =>
  Array.from({ length }, (_, index) => make(index))

export default [
  { menu: posts, records: () => many(POST_COUNT, post), isLarge: true },
  { menu: comments, records: () => many(POST_COUNT / 2, comment), isLarge: true },
] satisfies MenuSeed[]
