import { sampleTime } from '../../world/clock'
import { ALUMNI } from '../../world/units'
import { alumni, alumnusIdOf } from '../alumni/members'
import { plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, type MenuSeed } from './sampleMenu'

export const ALUMNI_MENU = 'menu-alumnus'

export default [
  {
    menu: {
      enterpriseId: ALUMNI,
      meta: { menuId: ALUMNI_MENU, menuName: '校友档案', instantRoute: 'alumnus' },
      titleKey: 'input_name',
      form: form([
        formTitle('校友档案'),
        widget('input_name', '姓名', { required: true, placeholder: '请输入姓名' }),
        widget('input_phone', '手机', { placeholder: '请输入手机号' }),
        widget('input_faculty', '院系', { placeholder: '请输入院系' }),
        widget('input_year', '年级', { placeholder: '请输入年级' }),
        widget('input_class', '班级', { placeholder: '请输入班级' }),
        widget('input_city', '所在城市', { placeholder: '请输入城市' }),
        widget('input_work', '从事行业', { placeholder: '请输入行业' }),
      ]),
      columns: [
        column('input_name', '姓名'),
        column('input_class', '班级'),
        column('input_city', '所在城市'),
      ],
      buttons: plainButtons,
      children: [{ menuId: 'menu-schooling', group: '校友资料' }],
    },
    records: () =>
      alumni().map(({ identityId, name, mobile, faculty, year, group, city, work }, index) => ({
        id: alumnusIdOf(identityId),
        identityId: 'identity-zhaolei',
        createDate: sampleTime(-index, '10:20'),
        values: {
          input_name: name,
          input_phone: mobile,
          input_faculty: faculty,
          input_year: year,
          input_class: group,
          input_city: city,
          input_work: work,
        },
      })),
  },
  {
    menu: {
      enterpriseId: ALUMNI,
      meta: { menuId: 'menu-schooling', menuName: '就读经历', instantRoute: 'alumnus' },
      titleKey: 'input_class',
      form: form([
        formTitle('就读经历'),
        widget('input_class', '就读班级', { required: true, placeholder: '请输入班级' }),
        // The id of the alumnus's class (or another organisation) in the alumni archive. The archive lists
        // the alumnus there.
        widget('input_organ', '机构', { hidden: true, isHide: true }),
      ]),
      columns: [column('input_class', '就读班级')],
      buttons: plainButtons,
    },
  },
] satisfies MenuSeed[]
