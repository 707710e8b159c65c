// The menus behind the portals are all alike: articles with a title, a category and perhaps a picture.
import { sampleTime } from '../../../world/clock'
import { scenes } from '../../../world/sampleFiles/scenes'
import { plainButtons } from '../sampleButtons'
import { form, formTitle, widget } from '../sampleForm'
import { column, inTurn, systemColumn, type MenuSeed } from '../sampleMenu'

export type Picture = keyof typeof scenes

export type Article = [title: string, category: string, summary: string, picture?: Picture, fee?: string]

interface ArticleMenu {
  /** The record type. The menu is "menu-" and this, its records are this and their number. */
  route: string
  name: string
  enterpriseId?: string
  authors: string[]
  /** Between two articles. */
  daysApart: number
  /** How many of the newest have not been read. */
  unread: number
  /** Newest first. */
  articles: Article[]
}

/** A seed cannot know a gateway's port, so the address holds the picture itself. */
export const uploaded = (id: Picture) => ({
  key: id,
  id,
  fileId: id,
  name: `${id}.svg`,
  url: `data:image/svg+xml,${encodeURIComponent(scenes[id])}`,
})

export function articleMenu(menu: ArticleMenu): MenuSeed {
  const { route, name, enterpriseId, authors, daysApart, unread, articles } = menu
  const hasPictures = articles.some(([, , , picture]) => picture)
  const hasFees = articles.some(([, , , , fee]) => fee)

  return {
    menu: {
      enterpriseId,
      meta: { menuId: `menu-${route}`, menuName: name, instantRoute: route },
      titleKey: 'input_title',
      form: form([
        formTitle(name),
        widget('input_title', '标题', { required: true, placeholder: '请输入标题' }),
        widget('input_category', '栏目', { placeholder: '请输入栏目' }),
        widget('textarea_summary', '内容', { placeholder: '请输入内容' }),
        ...(hasPictures ? [widget('imageupload_cover', '封面')] : []),
        ...(hasFees ? [widget('input_fee', '费用')] : []),
      ]),
      columns: [column('input_category', '栏目'), systemColumn('create_date', '发布时间')],
      buttons: plainButtons,
    },
    records: () =>
      articles.map(([title, category, summary, picture, fee], index) => ({
        id: `${route}-${index + 1}`,
        identityId: inTurn(authors, index),
        createDate: sampleTime(-1 - index * daysApart, inTurn(['16:20', '09:05', '14:45'], index)),
        readFlag: index < unread ? '1' : '2',
        values: {
          input_title: title,
          input_category: category,
          textarea_summary: summary,
          ...(hasPictures && { imageupload_cover: picture ? [uploaded(picture)] : [] }),
          ...(fee && { input_fee: fee }),
        },
      })),
  }
}
