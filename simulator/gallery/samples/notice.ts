/*
 * Combines a notice with rich text and uploads and a second card that follows up on it with
 * progress, an evaluation and a score. The texts and files of the record come from the shared
 * sample data. The score field is hidden until the evaluation reveals it, which links the two
 * fields by name.
 */
import { chosenPhrases } from '../../data/phrases'
import { attachment, OUTING_NOTICE, photo } from '../../data/sampleUploads'
import { card, field, hintOptions, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * The evaluation names rate_score in bindColKey, and that field starts with isHide, so renaming it
 * requires a change in both places.
 */
const list = [
  card('grid_notice', '通知内容', [
    field('input_title', '标题', { required: true, placeholder: '请输入标题' }),
    field('fuwenben_body', '正文', { required: true, placeholder: '' }),
    field('imageupload_cover', '封面图片', { defaultValue: [] }),
    field('fileupload_files', '附件', { defaultValue: [], ...hintOptions('单个文件须小于 100MB') }),
  ]),
  card('grid_review', '落实情况', [
    field('progress_done', '落实进度', {
      step: 10,
      max: 100,
      mobileStrokeWidth: 8,
      customColors: ['#ed7b2f', '#3478f6', '#07a35a'],
    }),
    field('evaluate_review', '领导点评', { placeholder: '写下你的评价', bindColKey: 'rate_score' }),
    field('rate_score', '评分', { isHide: true, defaultValue: 0 }),
  ]),
  submitButton('发布通知'),
]

/**
 * The evaluation has more set to true, which goes with the stored score of 4. The progress of 60
 * is a multiple of the step of 10.
 */
export default {
  name: '通知公告',
  about:
    'Rich text, uploads and an evaluation whose third icon shows a further field. A file whose name begins with "refused" is not stored.',
  order: 45,
  definition: { list, config: { labelWidth: 80, dataSource: [SAVE] } },
  values: {
    input_title: '关于组织团队拓展活动的通知',
    fuwenben_body: OUTING_NOTICE,
    imageupload_cover: [photo('news-outing', '青龙湖.jpg'), photo('news-meeting', '动员会.jpg')],
    fileupload_files: [attachment('document-contract'), attachment('document-minutes')],
    progress_done: 60,
    evaluate_review: {
      comment: chosenPhrases('细节到位', '通知到位'),
      content: '<p>安排周到，注意安全。</p>',
      more: true,
    },
    rate_score: 4,
  },
} satisfies Sample
