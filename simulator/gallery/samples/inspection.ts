/*
 * Describes an inspection form that nests its fields in cards, tabs and a table layout. The
 * nesting only arranges the fields: `values` is flat and has no keys for the cards, the tabs or
 * the meter table. The small builders keep the repeated questions and meter cells alike, `list`
 * puts the parts in order, and the export adds a complete record.
 */
import type { FormWidget } from '@/quorixMobile/form-engine/core/types'
import { storedPlace } from '../../data/places'
import { photo } from '../../data/sampleUploads'
import { card, choiceOptions, field, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * Creates a required question with three fixed answers. Because an answer is required, "none"
 * serves for points that do not apply. The record stores the key, such as "mend", and not the
 * text.
 */
const verdict = (model: string, name: string) =>
  field(model, name, {
    required: true,
    selectType: '2',
    ...choiceOptions({ good: '正常', mend: '需整改', none: '不涉及' }),
  })

/**
 * `tabs` is added after the spread because it is a property of the widget itself. Passed to
 * `field`, it would end up in `options`.
 */
const checks: FormWidget = {
  ...field('tabs_checks', ''),
  tabs: [
    {
      label: '消防',
      list: [
        verdict('select_exits', '疏散通道畅通，应急照明完好'),
        verdict('select_extinguishers', '灭火器在有效期内'),
      ],
    },
    {
      label: '用电',
      list: [
        verdict('select_wiring', '线路无私拉乱接'),
        field('slider_load', '配电负荷', { defaultValue: 0, step: 5 }),
      ],
    },
  ],
}

/**
 * Returns a table cell, not a widget. The caption is the `defaultValue` of a text field, and the
 * sample's record contains no value for it.
 */
const heading = (model: string, defaultValue: string) => ({
  list: [field(model, '', { defaultValue, fontSize: 14 })],
  options: { backgroundColor: '#fafbfc', width: '50%' },
})
/**
 * Hides the label because the heading cell to its left already names the meter. The readings are
 * stored as text, such as "1286.5", even though `dataType` is "number".
 */
const reading = (model: string, name: string) => ({
  list: [field(model, name, { hideLabel: true, dataType: 'number', width: 160 })],
})

/**
 * Each row pairs a heading with its reading, so a further meter needs one more row here and one
 * more value in the record. `rows` stands beside `options`, like `tabs` above.
 */
const meters: FormWidget = {
  ...field('report_meters', ''),
  rows: [
    { columns: [heading('text_water', '水表（吨）'), reading('input_water', '水表读数')] },
    { columns: [heading('text_power', '电表（度）'), reading('input_power', '电表读数')] },
  ],
}

/**
 * In `user_owner`, `queryBaseKeys` refers to `input_ownerPhone` and `organ_owner` by model. Both
 * fields are in the same card, and renaming one of them means changing this reference too.
 */
const list = [
  card('grid_round', '巡检信息', [
    field('select_place', '巡检区域', {
      required: true,
      ...choiceOptions({ teaching: '教学楼', lab: '实验楼', dorm: '学生宿舍' }),
    }),
    field('date_start', '开始时间', { type: 'datetime', format: 'yyyy-MM-dd HH:mm', defaultNowFlag: true }),
    field('time_shift', '值班时段', { isRange: true }),
    field('baiduMap_spot', '巡检位置', { placeholder: '输入地名或点击地图' }),
  ]),
  card('grid_checks', '', [checks]),
  card('grid_meters', '抄表', [meters]),
  card('grid_outcome', '结论', [
    field('switch_urgent', '需立即处理', { defaultValue: false }),
    field('time_recheck', '复查时间', { placeholder: '请选择', clearable: true }),
    field('textarea_findings', '问题描述', { rows: 3, layoutTop: true }),
    field('imageupload_photos', '现场照片', { defaultValue: [], size: { width: 140, height: 105 } }),
  ]),
  card('grid_people', '责任人', [
    field('user_owner', '整改责任人', {
      selectType: 'radio',
      isQueryBase: true,
      queryBaseKeys: { phoneKey: 'input_ownerPhone', organKey: 'organ_owner' },
      isSendMessage: true,
      sendMessageSelect: true,
      sendMessageSelectDef: true,
      isPartyUser: true,
      partyUserSelect: true,
    }),
    field('input_ownerPhone', '责任人电话'),
    field('organ_owner', '责任部门', { selectType: 'radio' }),
    field('user_company', '同行人员', { selectType: 'checkbox' }),
    field('userorgan_copies', '抄送', { selectType: 'checkbox' }),
    field('associationinput_vendor', '维保单位联系方式', {
      width: 420,
      ...choiceOptions({ mobile: '手机', office: '座机', mail: '邮箱' }),
    }),
  ]),
  submitButton('提交巡检记录'),
]

/**
 * People and departments are stored as arrays even when `selectType` is "radio", as in
 * `user_owner`. `userorgan_copies` mixes both kinds, and `type` tells them apart: "2" for the
 * person and "1" for the department. `date_start` is stored with seconds, although its display
 * format ends at the minutes.
 */
export default {
  name: '校园巡检',
  about: 'Tabs and a table layout. A failing field in a closed tab is brought on screen.',
  order: 40,
  definition: { list, config: { labelWidth: 80, dataSource: [SAVE] } },
  values: {
    select_place: 'lab',
    date_start: '2026-10-20 08:30:00',
    time_shift: ['08:00:00', '12:00:00'],
    baiduMap_spot: storedPlace('明德中学实验楼'),
    select_exits: 'good',
    select_extinguishers: 'mend',
    select_wiring: 'good',
    slider_load: 65,
    input_water: '1286.5',
    input_power: '40213',
    user_owner: [{ identityId: 'identity-zhangmin', userId: 'user-zhangmin', userName: '张敏' }],
    input_ownerPhone: '13800000003',
    organ_owner: [{ organId: 'organ-office', organName: '综合办公室', organNames: '综合办公室' }],
    user_company: [
      { identityId: 'identity-liqiang', userId: 'user-liqiang', userName: '李强' },
      { identityId: 'identity-chenjie', userId: 'user-chenjie', userName: '陈杰' },
    ],
    userorgan_copies: [
      { id: 'identity-wangfang', name: '王芳', photo: 'portrait-woman-1', type: '2' },
      { id: 'organ-office-services', name: '行政后勤组', type: '1' },
    ],
    associationinput_vendor: [
      { type: 'mobile', value: '13905710119' },
      { type: 'office', value: '0571-88001119' },
    ],
    switch_urgent: true,
    time_recheck: '16:30:00',
    textarea_findings: '三楼化学准备室的两具灭火器已过期。\n已通知总务处今天更换。',
    imageupload_photos: [photo('site-campus', '实验楼.jpg'), photo('site-office', '准备室.jpg')],
  },
} satisfies Sample
