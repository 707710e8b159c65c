// Creates the menus for the articles on portal pages. All these menus are alike: an article has a title, a
// category and possibly a picture.
import { sampleTime } from '../../../world/clock'
import { scenes } from '../../../world/sampleFiles/scenes'
import { plainButtons } from '../sampleButtons'
import { form, formTitle, widget } from '../sampleForm'
import { column, inTurn, systemColumn, type MenuSeed } from '../sampleMenu'

export type Picture = keyof typeof scenes

export type Article = [title: string, category: string, summary: string, picture?: Picture, fee?: string]

interface ArticleMenu {
  /**
   * The record type. It is part of all ids: the route "news" gives the menu "menu-news" and the records
   * "news-1", "news-2" and so on.
   */
  route: string
  name: string
  enterpriseId?: string
  authors: string[]
  /** The number of days between two articles. */
  daysApart: number
  /** The number of articles, counted from the newest, that the user has not read. */
  unread: number
  /** Sorted by date, newest first. */
  articles: Article[]
}

/**
 * The value of an upload field. `url` contains the picture itself, because sample data cannot know the port
 * of the gateway from which the picture could be loaded.
 */
export const uploadedPicture = (id: Picture) => ({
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
          ...(hasPictures && { imageupload_cover: picture ? [uploadedPicture(picture)] : [] }),
          ...(fee && { input_fee: fee }),
        },
      })),
  }
}
