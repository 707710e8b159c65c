/*
 * Defines a member profile in cards for personal data, studies and membership, together with a
 * partly filled record. Some fields take their start value from the signed-in user, and others
 * offer fixed choices whose keys, not labels, are stored. The gaps in the record matter: they give
 * the read-only form something to leave out.
 */
import { card, choiceOptions, DAY, field, MOBILE_NUMBER, hintOptions, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * The code field is tied to the phone field by the name in bindModel, so the two names must stay
 * equal. The industry field uses the same kind of widget as the home region, but dictType and
 * dictKey point it at another dictionary. The graduation month is shown with year and month
 * characters but stored as yyyy-MM.
 */
const list = [
  card('grid_person', '基本信息', [
    field('input_name', '姓名', { required: true, defaultRemote: true, defaultType: 'user' }),
    field('radio_gender', '性别', { inline: true, ...choiceOptions({ female: '女', male: '男' }) }),
    field('date_birthday', '出生日期', { ...DAY, clearable: true }),
    field('input_phone', '手机号', {
      required: true,
      defaultRemote: true,
      defaultType: 'phone',
      rules: [MOBILE_NUMBER],
    }),
    field('validatecode_code', '验证码', { bindModel: 'input_phone', placeholder: '更换号码时填写' }),
    field('provinceCityArea_home', '常住地区', { clearable: true }),
  ]),
  card('grid_study', '在校经历', [
    field('select_school', '院系', {
      required: true,
      ...choiceOptions({ arts: '人文学院', computing: '计算机科学与技术学院', economics: '经济管理学院' }),
    }),
    field('date_graduation', '毕业年月', {
      required: true,
      placeholder: '请选择',
      type: 'month',
      format: 'yyyy年MM月',
      valueFormat: 'yyyy-MM',
    }),
    field('input_employer', '现工作单位'),
    field('provinceCityArea_industry', '所在行业', {
      dictType: '2',
      dictKey: 'industry',
      placeholder: '请选择行业',
    }),
  ]),
  card('grid_membership', '会籍', [
    field('checkbox_clubs', '兴趣分会', {
      inline: true,
      ...choiceOptions({ run: '跑步', photo: '摄影', founders: '创业', choir: '合唱' }),
    }),
    field('money_fee', '年度会费', { defaultValue: '200', width: 220 }),
    field('switch_listed', '加入通讯录', {
      defaultValue: true,
      ...hintOptions('开启后，同届校友可以看到您的手机号'),
    }),
    field('color_card', '会员卡颜色', hintOptions('仅可在电脑上选择')),
  ]),
  submitButton('保存档案'),
]

/**
 * With mobileNullHide set, the fields missing from this record, such as the employer, the industry
 * and the card colour, are the ones a read-only form can drop. In the region, label and value are
 * parallel arrays from province down to district, so entry 0 of one belongs to entry 0 of the
 * other. The fee is the string '200', like its default.
 */
export default {
  name: '会员档案',
  about:
    'Start values from the signed-in user; the SMS code is 123456. Read-only, it leaves out the empty fields.',
  order: 60,
  definition: { list, config: { labelWidth: 80, mobileNullHide: true, dataSource: [SAVE] } },
  values: {
    input_name: '陈杰',
    radio_gender: 'male',
    date_birthday: '1990-03-18',
    input_phone: '13900000041',
    provinceCityArea_home: { label: ['浙江省', '杭州市', '滨江区'], value: ['330000', '330100', '330108'] },
    select_school: 'computing',
    date_graduation: '2012-06',
    checkbox_clubs: ['run', 'founders'],
    money_fee: '200',
    switch_listed: true,
  },
} satisfies Sample
