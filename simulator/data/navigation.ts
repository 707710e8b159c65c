// The site map of the school's website: the home page, and four levels of pages below it.
import { pageLink } from './stylePages/customers/pieces'

export interface NavigationNode {
  id: string
  navName: string
  children?: NavigationNode[]
}

const node = (id: string, navName: string, styleId: string, children?: NavigationNode[]): NavigationNode => ({
  id: `nav-${id}`,
  navName,
  ...pageLink(styleId),
  children,
})

const NEWS = 'style-school-news'
const ABOUT = 'style-school-about'

export const schoolSite = node('school', '首页', 'style-school-portal', [
  node('about', '学校概况', ABOUT, [node('history', '历史沿革', ABOUT), node('teachers', '师资队伍', ABOUT)]),
  node('campus', '校园生活', NEWS, [
    node('news', '校园新闻', NEWS),
    node('clubs', '学生社团', NEWS, [
      node('science', '科技类', NEWS, [node('robots', '机器人社', NEWS)]),
      node('arts', '艺术类', NEWS),
    ]),
  ]),
  node('admissions', '招生咨询', ABOUT),
])
