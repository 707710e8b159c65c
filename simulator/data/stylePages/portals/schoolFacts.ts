// The content of the page about the school. It shows what text widgets can do: headings, labels, icons and
// rich text.
import { card, item } from '../../../styleGallery/design'
import { pageLink } from '../customers/pieces'
import { FAINT, INSET } from './pieces'

const GREEN = '#1a754d'
const BAR = {
  showVerticalLine: true,
  vLineWidth: 3,
  vLineHeight: 16,
  vLineRadius: 2,
  vLineColor: GREEN,
  vLineMarginRight: 8,
}

const section = (model: string, staticField: string, more?: object) =>
  item('text', model, { ...BAR, staticField, fontSize: 17, fontWeight: 600, paddingTop: 14, more })

const fact = (model: string, labelName: string, iconName: string, staticField: string) =>
  item('text', model, {
    showLabel: true,
    labelName,
    labelWidth: 76,
    labelColor: FAINT,
    fontIcon: true,
    iconName,
    iconMarginRight: 6,
    staticField,
    paddingTop: 10,
    paddingBottom: 10,
  })

const story = item('text', 'story', {
  showFuwenben: true,
  staticField:
    '<p>明德中学创办于 1956 年，是一所<b>全日制完全中学</b>，现有 36 个教学班、教职工 140 余人。</p><p>学校以“明德笃学，知行合一”为校训，开设机器人、合唱、书法等二十多个学生社团。</p>',
  lineHeight: 1.7,
})

const toNews = { showMore: true, moreName: '校园新闻', moreColor: GREEN, ...pageLink('style-school-news') }

export const schoolFacts = [
  card('storyCard', [section('storyTitle', '学校简介', toNews), story], INSET),
  card(
    'contactCard',
    [
      section('contactTitle', '招生咨询'),
      fact('phone', '电话', 'phone-o', '0571-8800 1956'),
      fact('hours', '时间', 'clock-o', '工作日 8:30 至 16:30'),
      fact('address', '地址', 'location-o', '杭州市西湖区文华路 56 号'),
    ],
    INSET,
  ),
]
