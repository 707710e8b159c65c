/*
 * Describes a leave request as plain data: a list of cards and fields, a configuration with one
 * small script, and a record to fill it with. The gallery turns the definition into JSON text and
 * parses it again before the form is built. The keys of the record match the names given to the
 * fields, so renaming a field means renaming it in the record and in the script too.
 */
import {
  card,
  decoration,
  field,
  MOBILE_NUMBER,
  hintOptions,
  remoteChoiceOptions,
  SAVE,
  submitButton,
} from '../design'
import type { Sample } from '../samples'

/**
 * The chosen kind of leave copies its daysLeft into input_daysLeft through relationFields. Nothing
 * here derives number_days from date_period, so the two are entered separately.
 */
const list = [
  decoration('notice_rule', {
    text: '请假三天以上须提前一周申请。',
    leftIcon: 'info-o',
    wrapable: true,
    scrollable: false,
  }),
  card('grid_leave', '请假信息', [
    field('input_applicant', '申请人', { defaultRemote: true, defaultType: 'user', disabled: true }),
    field('select_kind', '假别', {
      required: true,
      ...remoteChoiceOptions('leaveTypes', 'code'),
      relationFieldsCheck: true,
      relationFields: [{ model: 'input_daysLeft', fieldName: 'daysLeft' }],
    }),
    field('input_daysLeft', '剩余天数', { isShowText: true }),
    field('date_period', '起止日期', {
      required: true,
      type: 'daterange',
      format: 'yyyy-MM-dd',
      valueFormat: 'yyyy-MM-dd',
    }),
    field('number_days', '请假天数', { required: true, defaultValue: 1, min: 0.5, max: 30, step: 0.5 }),
    field('textarea_reason', '请假事由', { required: true, rows: 2, maxlength: 200, showWordLimit: true }),
  ]),
  card('grid_cover', '工作交接', [
    field('switch_hasLessons', '期间有课', { defaultValue: false, events: { onChange: 'showCover' } }),
    field('input_cover', '代课教师', { required: true, isHide: true }),
    field('input_phone', '紧急电话', { rules: [MOBILE_NUMBER], ...hintOptions('仅在紧急情况下联系') }),
  ]),
  submitButton('提交申请'),
]

/**
 * Kept as a string because a function would be lost in the JSON text. A true switch shows
 * input_cover, a false one hides it.
 */
const showCover = `this.models.switch_hasLessons ? this.display(['input_cover']) : this.hide(['input_cover'])`

/**
 * The script is registered twice: under showCover for the onChange event of the switch, and under
 * mounted because input_cover starts hidden and this record opens with the switch on. 12 to 14
 * October, both days counted, gives the 3 in number_days.
 */
export default {
  name: '教师请假',
  about:
    'Remote options that fill another field, and a script that shows one. A reason with 拒绝 in it is refused.',
  order: 10,
  definition: {
    list,
    config: {
      labelWidth: 80,
      dataSource: [SAVE],
      eventScript: ['mounted', 'showCover'].map((key) => ({ key, func: showCover })),
    },
  },
  values: {
    input_applicant: '王芳',
    select_kind: 'annual',
    input_daysLeft: 7,
    date_period: ['2026-10-12', '2026-10-14'],
    number_days: 3,
    textarea_reason: '回乡参加弟弟的婚礼，期间的两节语文课已与李老师对调。',
    switch_hasLessons: true,
    input_cover: '李明',
    input_phone: '13900000021',
  },
} satisfies Sample
