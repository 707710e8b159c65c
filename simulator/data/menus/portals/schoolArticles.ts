import { SCHOOL } from '../../../world/units'
import { articleMenu, type Article } from './articleMenu'

// prettier-ignore
const news: Article[] = [
  ['第三十二届田径运动会打破四项校纪录', '校园活动', '两天里，一千二百名同学参加了二十六个项目的比赛。高二年级获得团体总分第一名。', 'school-sports'],
  ['我校学生在省化学竞赛中获三个一等奖', '学生荣誉', '三位同学将代表本省参加全国决赛。实验室每天放学后向竞赛小组开放。', 'school-lab'],
  ['新图书馆开放，藏书增至十二万册', '校园建设', '馆内设有三百个座位和六间研讨室，周末照常开放。', 'school-library'],
  ['高一年级赴青龙山开展地理研学', '校园活动', '同学们分组测绘地形、采集岩石标本，并完成了考察报告。', 'news-outing'],
  ['学校再获“市文明校园”称号', '学校荣誉', '这是我校连续第五次获得这一称号。', 'news-award'],
  ['校园开放日迎来六百个家庭', '招生', '家长们走进课堂、食堂和宿舍，与老师面对面交流。', 'site-campus'],
  ['青年教师教学展示周结束', '教学教研', '十八位教师上了公开课，教研组逐一作了点评。', 'news-meeting'],
]

// prettier-ignore
const notices: Article[] = [
  ['期末考试时间及考场安排', '教务处', '请各班提前一天布置考场，考生凭学生证入场。'],
  ['高三年级家长会本周五举行', '年级组', '15:30 在报告厅集中，随后到各班教室交流。'],
  ['下学期选修课开始网上选课', '教务处', '每人可选两门，额满为止。'],
  ['校服增订登记', '总务处', '需要增订的同学请向班主任登记尺码。'],
  ['流感高发期健康提示', '校医室', '如有发热请居家休息，并及时告知班主任。'],
]

// prettier-ignore
const clubs: Article[] = [
  ['科学实验社', '周二 16:30', '实验楼 302', 'school-lab'],
  ['晨曦文学社', '周三 16:30', '图书馆研讨室', 'school-library'],
  ['田径队', '每天 17:00', '东操场', 'school-sports'],
  ['编程社', '周四 16:30', '信息楼 201', 'product-laptop'],
]

const school = { enterpriseId: SCHOOL, authors: ['identity-zhouwen'] }

export default [
  articleMenu({ ...school, route: 'campusNews', name: '校园新闻', daysApart: 4, unread: 1, articles: news }),
  articleMenu({
    ...school,
    route: 'campusNotice',
    name: '学校通知',
    daysApart: 3,
    unread: 2,
    articles: notices,
  }),
  articleMenu({ ...school, route: 'club', name: '学生社团', daysApart: 9, unread: 0, articles: clubs }),
]
