/*
 * Defines an anonymous survey in which labels stand above the questions, and decorations and texts
 * separate them. The introduction and the questions are two cards without titles. Choices are
 * stored by key, so the labels can be reworded without touching the sample answers.
 */
import { card, choiceOptions, decoration, field, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * Drawn inline so that the picture needs no request. It has to be encoded before it goes into a
 * data URL, because the # of its colours would otherwise start a fragment and cut the picture off.
 */
const banner = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 366 96">
<path fill="#e3efff" d="M0 0h366v96H0z"/><circle fill="#ffd98a" cx="292" cy="34" r="16"/>
<path fill="#b5d3fb" d="M0 96V66q60-46 130-8t236-6v44z"/><path fill="#7fb2f5" d="M0 96V84q110-34 200-8t166-4v24z"/></svg>`

/**
 * The undefined default of the rating does not survive the JSON text that the gallery makes of the
 * definition. The limit of 2 on the checkboxes is also stated in the label, so change both
 * together.
 */
const list = [
  card('grid_intro', '', [
    decoration('imgnotice_banner', {
      imgUrl: `data:image/svg+xml,${encodeURIComponent(banner)}`,
      width: '100%',
    }),
    field('text_title', '', {
      defaultValue: '返校日满意度调查',
      fontSize: 18,
      fontWeight: 600,
      align: 'center',
    }),
    field('html_intro', '', {
      defaultValue: '感谢您回到母校！问卷<b>不记名</b>，约需两分钟。您的意见将用于筹备明年的活动。',
    }),
  ]),
  card('grid_questions', '', [
    decoration('blocktitle_today', {}, '本次活动'),
    field('rate_overall', '1. 总体评价', {
      required: true,
      defaultValue: undefined,
      allowHalf: true,
      showScore: true,
    }),
    field('radio_again', '2. 明年还会参加吗', {
      required: true,
      inline: true,
      ...choiceOptions({ yes: '会', maybe: '看情况', no: '不会' }),
    }),
    field('checkbox_best', '3. 最喜欢的环节（最多两项）', {
      max: 2,
      ...choiceOptions({ tour: '校园参观', talk: '校友论坛', dinner: '班级聚餐', show: '文艺晚会' }),
    }),
    field('slider_recommend', '4. 向同学推荐的意愿', { defaultValue: 5, max: 10, showInput: true }),
    decoration('divider_optional', {}, '以下选填'),
    field('select_season', '5. 希望在何时举办', {
      selectType: '3',
      ...choiceOptions({ spring: '五一假期', autumn: '国庆假期', anniversary: '校庆当天' }),
    }),
    field('textarea_advice', '6. 其他建议', {
      rows: 3,
      maxlength: 300,
      showWordLimit: true,
      placeholder: '畅所欲言',
    }),
  ]),
  submitButton('提交问卷'),
]

/**
 * The label position is set twice because the layouts read different settings: mobileLabelPosition
 * is part of the definition, while desktopConfig is merged in only for the desktop and after the
 * gallery's own defaults. The rating of 4.5 relies on allowHalf, and the two favourites use up the
 * limit.
 */
export default {
  name: '校友问卷',
  about: 'Labels on top, with a picture, texts and a divider between the questions.',
  order: 50,
  definition: { list, config: { mobileLabelPosition: 'top', dataSource: [SAVE] } },
  desktopConfig: { labelPosition: 'top' },
  values: {
    rate_overall: 4.5,
    radio_again: 'yes',
    checkbox_best: ['talk', 'dinner'],
    slider_recommend: 9,
    select_season: 'anniversary',
    textarea_advice: '希望增加与在校学生交流的时间。',
  },
} satisfies Sample
