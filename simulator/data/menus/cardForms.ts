// The forms with which users fill in personal cards. Every company and school has these forms, because a card
// may belong to any of them.
import { plainButtons } from './sampleButtons'
import { choices, form, widget } from './sampleForm'
import { column, type MenuSeed, type SampleMenu } from './sampleMenu'

/**
 * Creates a field whose key is exactly `model`, without a prefix such as "input_". The card pages read the
 * fields `userName` and `mobile` by these keys.
 */
const named = (model: string, name: string, options?: Parameters<typeof widget>[2]) => ({
  ...widget(`input_${model}`, name, options),
  key: model,
  model,
})

const person = [
  named('userName', '姓名', { placeholder: '请输入姓名' }),
  named('mobile', '手机号', { placeholder: '请输入手机号' }),
  widget('input_unit', '单位', { placeholder: '请输入单位' }),
]

const cardMenu = (menuId: string, menuName: string, fields: SampleMenu['form']['list']): SampleMenu => ({
  isServedEverywhere: true,
  meta: { menuId, menuName, instantRoute: menuId.replace('menu-', '') },
  titleKey: 'userName',
  form: form([...person, ...fields]),
  columns: [column('userName', '姓名'), column('mobile', '手机号')],
  buttons: plainButtons,
})

export default [
  {
    menu: cardMenu('menu-card-office', '商务名片', [
      widget('input_post', '职位', { placeholder: '请输入职位', required: true }),
      widget('input_mail', '邮箱', { placeholder: '请输入邮箱' }),
      widget('input_address', '办公地址', { placeholder: '请输入办公地址' }),
    ]),
  },
  {
    menu: cardMenu('menu-card-life', '个性名片', [
      widget('input_post', '职位', { placeholder: '请输入职位' }),
      widget('radio_way', '联系方式', {
        options: choices({ phone: '电话', message: '短信', wechat: '微信' }),
        showLabel: true,
        defaultValue: 'phone',
      }),
      widget('textarea_about', '个人简介', { placeholder: '请输入个人简介' }),
    ]),
  },
] satisfies MenuSeed[]
