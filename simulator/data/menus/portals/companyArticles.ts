import { articleMenu, type Article } from './articleMenu'

// prettier-ignore
const news: Article[] = [
  ['年度客户大会圆满落幕，三百余位伙伴共话数字化', '公司要闻', '大会发布了新一代协同平台，十二家客户现场签约。', 'news-meeting'],
  ['青禾科技获评省级“专精特新”企业', '荣誉', '评审组对公司的研发投入和服务能力给予肯定。', 'news-award'],
  ['本季度新签合同额同比增长 32%', '经营', '制造与教育两个行业贡献了过半增量。', 'news-growth'],
  ['青龙湖徒步：八十位同事走完十二公里', '员工生活', '产品研发部第一个到达终点。', 'news-outing'],
  ['滨江研发中心正式启用', '公司要闻', '新园区设有四百个工位和一间客户体验厅。', 'site-office'],
  ['移动办公 5.0 发布，弱网下也能填单', '产品', '表单打开速度提升一倍，草稿自动保存。', 'product-laptop'],
  ['远山贸易智能仓储项目通过验收', '项目', '出入库效率提高四成，盘点时间缩短到半天。', 'site-factory'],
  ['城东产业园二期主体封顶', '项目', '智慧工地系统全程记录了施工进度。', 'site-construction'],
  ['与明德中学共建信息技术实践基地', '合作', '工程师每月到校开设两次编程课。', 'site-campus'],
  ['设备巡检模块新增故障预警', '产品', '试点工厂的非计划停机减少了两成。', 'product-gear'],
  ['办公区全部换上人体工学椅', '员工生活', '旧椅经翻新后捐给了社区活动中心。', 'product-chair'],
  ['客户茶话会：听一线用户讲需求', '合作', '现场收集的四十六条建议已排入计划。', 'product-tea'],
  ['信息安全管理体系通过年度复审', '荣誉', '本次复审未发现不符合项。'],
  ['半年经营分析会召开', '经营', '会议明确了下半年的三项重点工作。', 'news-meeting'],
  ['客户满意度连续四个季度超过 95%', '经营', '平均响应时间缩短到十一分钟。', 'news-growth'],
  ['研发团队在市职工技能大赛夺冠', '荣誉', '三名工程师获得“技术能手”称号。', 'news-award'],
  ['华川物流集团两千名员工上线协同平台', '项目', '从签约到全员使用只用了六周。', 'site-factory'],
  ['三十六名应届生完成入职培训', '员工生活', '每位新同事都有一名导师陪伴半年。', 'news-outing'],
  ['华南服务中心在广州开业', '公司要闻', '当地客户可享受四小时上门服务。', 'site-office'],
  ['审批中心支持批量处理', '产品', '同类申请可以一次勾选、一次通过。', 'product-laptop'],
  ['公司加入市软件行业协会', '合作', '将参与两项团体标准的起草。'],
  ['向山区小学捐赠图书两千册', '员工生活', '志愿者为孩子们布置了一间阅览室。', 'school-library'],
  ['两项发明专利获得授权', '荣誉', '均与离线数据同步有关。', 'product-gear'],
  ['渠道伙伴增至六十家', '经营', '服务网络覆盖十八个省份。', 'news-growth'],
  ['青禾科技成立十周年', '公司要闻', '首批员工与老客户一同回顾了创业历程。', 'news-meeting'],
]

// prettier-ignore
const notices: Article[] = [
  ['关于开展年度健康体检的通知', '人事', '请在本周五前选定体检机构和日期。'],
  ['本周六 22:00 起办公系统停机维护两小时', '信息', '维护期间无法提交审批，请提前安排。'],
  ['差旅费报销标准调整说明', '财务', '一线城市住宿标准上调至每晚 500 元。'],
  ['园区消防演练安排', '行政', '听到警报后请沿楼梯撤离到南广场。'],
  ['警惕含有 <script>window.wasAttacked = true</script> 的钓鱼邮件', '信息', '收到可疑邮件请勿点击，直接转给信息部。'],
  ['地下车位续租登记', '行政', '逾期未登记的车位将重新分配。'],
  ['内部推荐奖励办法', '人事', '被推荐人转正后发放奖金。'],
]

// prettier-ignore
const courses: Article[] = [
  ['新任主管的第一堂管理课', '管理', '周三 14:00 · 三楼培训室', 'news-meeting', '免费'],
  ['用数据讲清楚一件事', '通用', '周五 10:00 · 线上直播', 'news-growth', '免费'],
  ['周末茶艺体验', '兴趣', '周六 15:00 · 员工之家', 'product-tea', '¥38'],
]

const authors = ['identity-zhangmin', 'identity-wangfang', 'identity-liqiang']

export default [
  articleMenu({ route: 'news', name: '公司新闻', authors, daysApart: 3, unread: 2, articles: news }),
  articleMenu({
    route: 'announcement',
    name: '通知公告',
    authors,
    daysApart: 2,
    unread: 2,
    articles: notices,
  }),
  articleMenu({ route: 'course', name: '培训活动', authors, daysApart: 4, unread: 0, articles: courses }),
  articleMenu({ route: 'vacancy', name: '内部招聘', authors, daysApart: 1, unread: 0, articles: [] }),
]
