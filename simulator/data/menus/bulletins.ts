import { sampleTime } from '../../world/clock'
import { chosenPhrases } from '../phrases'
import { attachment, HOSTILE_NOTICE, OUTING_NOTICE, photo } from '../sampleUploads'
import { plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const menu: SampleMenu = {
  meta: { menuId: 'menu-bulletin', menuName: '内部通知', instantRoute: 'bulletin' },
  titleKey: 'input_title',
  form: form([
    formTitle('内部通知'),
    widget('input_title', '标题', { required: true, placeholder: '请输入标题' }),
    widget('fuwenben_body', '正文', { required: true, placeholder: '' }),
    widget('imageupload_photos', '图片'),
    widget('fileupload_files', '附件'),
    widget('progress_done', '落实进度', { step: 10, max: 100 }),
    widget('evaluate_review', '领导点评', { placeholder: '写下你的评价' }),
  ]),
  columns: [systemColumn('create_date', '发布时间')],
  buttons: plainButtons,
}

const records = () => [
  {
    id: 'bulletin-1',
    createDate: sampleTime(-1, '10:20'),
    values: {
      input_title: '关于组织团队拓展活动的通知',
      fuwenben_body: OUTING_NOTICE,
      imageupload_photos: [photo('news-outing', '青龙湖.jpg'), photo('news-meeting', '动员会.jpg')],
      fileupload_files: [attachment('document-contract'), attachment('document-minutes')],
      progress_done: 60,
      evaluate_review: {
        comment: chosenPhrases('细节到位', '通知到位'),
        content: '<p>安排周到，注意安全。</p>',
      },
    },
  },
  {
    id: 'bulletin-2',
    createDate: sampleTime(-4, '15:05'),
    values: { input_title: '转发：送货时间调整', fuwenben_body: HOSTILE_NOTICE },
  },
]

export default [{ menu, records }] satisfies MenuSeed[]
