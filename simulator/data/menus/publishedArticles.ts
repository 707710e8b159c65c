// The menus whose records the company publishes: notices and policies.
import { sampleTime } from '../../world/clock'
import { scenes } from '../../world/sampleFiles/scenes'
import { notices, policies, type PublishedArticle } from '../publishedTexts'
import { HOSTILE_NOTICE, photo } from '../sampleUploads'
import { button, plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { inTurn, systemColumn, type MenuSeed } from './sampleMenu'

const wide = encodeURIComponent(scenes['news-meeting'])
const WIDE_PICTURE = `<p><img src="data:image/svg+xml,${wide}" width="900" height="675"></p>`

const additions: Record<number, string | undefined> = { 0: WIDE_PICTURE, 22: HOSTILE_NOTICE }

/** One attachment of each file type, and one that was never uploaded. */
const files = [
  { id: 'document-contract', name: '通知正文.PDF' },
  { id: 'document-minutes', name: '任务分工.docx' },
  { id: 'document-minutes', name: '预算明细.xlsx' },
  { id: 'document-minutes', name: '启动会演示.pptx' },
  { id: 'news-meeting', name: '会场照片.jpg' },
  { id: 'document-minutes', name: '关于做好年度盘点和资产清查准备工作的补充说明（第二次修订）.txt' },
  { id: '', name: '尚未上传的附件.zip' },
]

const bodyOf = ({ summary, points }: PublishedArticle) =>
  `<p>${summary}</p><ol>${points.map((point) => `<li>${point}</li>`).join('')}</ol><p>特此通知，请遵照执行。</p>`

function publishedMenu(route: string, menuName: string, articles: PublishedArticle[]): MenuSeed {
  return {
    menu: {
      meta: { menuId: `menu-${route}`, menuName, instantRoute: route },
      titleKey: 'input_title',
      form: form([
        formTitle(menuName),
        widget('input_title', '标题', { required: true, placeholder: '请输入标题' }),
        widget('fuwenben_body', '正文', { required: true, placeholder: '' }),
        widget('imageupload_cover', '封面'),
        widget('fileupload_files', '附件'),
      ]),
      columns: [systemColumn('create_date', '发布时间')],
      buttons: { ...plainButtons, detail: [...plainButtons.detail, button('1016', '发布')] },
    },
    records: () =>
      articles.map((article, index) => ({
        id: `${route}-${index + 1}`,
        createDate: sampleTime(-1 - index * 3, inTurn(['09:12', '16:40', '11:05'], index)),
        values: {
          input_title: article.title,
          fuwenben_body: bodyOf(article) + (additions[index] ?? ''),
          imageupload_cover: article.cover ? [photo(article.cover, '封面.svg')] : [],
          fileupload_files: index === 0 ? files : [],
        },
      })),
  }
}

export default [
  publishedMenu('circular', '通知公告', notices),
  publishedMenu('regulation', '政策法规', policies),
] satisfies MenuSeed[]
