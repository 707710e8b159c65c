import { sampleTime } from '../../world/clock'
import { ALUMNI } from '../../world/units'
import { button, plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, type MenuSeed } from './sampleMenu'

export const APPLICATIONS_MENU = 'menu-alumni-application'

const reviewButton = button('1099', '审核', {
  buttonType: '1',
  settings: { componentName: 'OuterUserApply', titleName: '审核', mAlertType: '2' },
})

/**
 * Each of these records shows an application to join the alumni association. The record has the same id as
 * the application in `joinApplications.ts`.
 */
export default [
  {
    menu: {
      enterpriseId: ALUMNI,
      meta: { menuId: APPLICATIONS_MENU, menuName: '校友加入申请', instantRoute: 'business' },
      titleKey: 'input_name',
      form: form([
        formTitle('校友加入申请'),
        widget('input_name', '姓名', { required: true }),
        widget('input_phone', '手机'),
        widget('input_year', '毕业年级'),
        widget('input_status', '审核状态'),
      ]),
      columns: [
        column('input_name', '姓名'),
        column('input_year', '毕业年级'),
        column('input_status', '审核状态'),
      ],
      buttons: { ...plainButtons, detail: [reviewButton] },
    },
    records: () => [
      {
        id: 'join-1',
        identityId: 'identity-zhaolei',
        createDate: sampleTime(-1, '20:14'),
        values: {
          input_name: '王芳',
          input_phone: '13800000001',
          input_year: '2006届',
          input_status: '待审核',
        },
      },
      {
        id: 'join-5',
        identityId: 'identity-zhaolei',
        createDate: sampleTime(-2, '16:40'),
        values: {
          input_name: '许宁',
          input_phone: '13800000019',
          input_year: '2012届',
          input_status: '待审核',
        },
      },
    ],
  },
] satisfies MenuSeed[]
