import { sampleTime } from '../../world/clock'
import { plainButtons } from './sampleButtons'
import { choices, form, formTitle, widget } from './sampleForm'
import { column, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const OFFERS_BOXES = {
  isSendMessage: true,
  sendMessageSelect: true,
  isPartyUser: true,
  partyUserSelect: true,
}

const menu: SampleMenu = {
  meta: { menuId: 'menu-handover', menuName: '工作交接', instantRoute: 'handover' },
  titleKey: 'input_subject',
  ownerKey: 'user_taker',
  form: form([
    formTitle('工作交接'),
    widget('input_subject', '交接事项', { required: true, placeholder: '请输入交接事项' }),
    widget('user_giver', '移交人', { selectType: 'radio', defValve: true }),
    widget('organ_from', '移交部门', { selectType: 'radio', defValve: true }),
    widget('user_taker', '接收人', {
      required: true,
      selectType: 'radio',
      isQueryBase: true,
      queryBaseKeys: { phoneKey: 'input_phone', organKey: 'organ_to' },
      ...OFFERS_BOXES,
      sendMessageSelectDef: true,
    }),
    widget('input_phone', '接收人电话', { placeholder: '选择接收人后自动填写' }),
    widget('organ_to', '接收部门', {
      selectType: 'radio',
      isQueryBase: true,
      queryBaseKeys: { organCodeKey: 'input_code' },
    }),
    widget('input_code', '部门编码', { disabled: true }),
    widget('user_witnesses', '监交人', { selectType: 'checkbox' }),
    widget('userorgan_readers', '知会范围', { selectType: 'checkbox' }),
    widget('associationinput_contacts', '客户联系方式', {
      showLabel: true,
      options: choices({ mobile: '手机', office: '办公电话', mail: '邮箱' }),
    }),
  ]),
  columns: [
    column('user_taker', '接收人'),
    column('organ_to', '接收部门'),
    systemColumn('create_date', '登记时间'),
  ],
  buttons: plainButtons,
}

/**
 * Creates the value that a form field stores for a person. The value contains the person's name. If the
 * person is renamed later, the stored name does not change.
 */
const person = (loginName: string, userName: string, userPhoto = '') => ({
  identityId: `identity-${loginName}`,
  userId: `user-${loginName}`,
  userName,
  userPhoto,
})
const wangfang = person('wangfang', '王芳', 'portrait-woman-1')
const liqiang = person('liqiang', '李强', 'portrait-man-1')
const zhangmin = person('zhangmin', '张敏', 'portrait-woman-2')
const sales = { organId: 'organ-sales', organName: '销售部', organNames: '销售部' }

const records = () => [
  {
    id: 'handover-1',
    createDate: sampleTime(-1, '16:20'),
    values: {
      input_subject: '华东重点客户移交',
      user_giver: [wangfang],
      organ_from: [sales],
      user_taker: [liqiang],
      input_phone: '0571-88001234 转 602',
      organ_to: [sales],
      input_code: 'BM002',
      user_witnesses: [zhangmin, person('chenjie', '陈杰')],
      userorgan_readers: [
        { id: 'organ-finance', name: '财务部', type: '1' },
        // The desktop form stores people in this format.
        {
          id: zhangmin.identityId,
          identityId: zhangmin.identityId,
          name: '张敏',
          userPhoto: zhangmin.userPhoto,
          type: '2',
        },
      ],
      associationinput_contacts: [
        { type: 'mobile', value: '13905710088' },
        { type: 'mail', value: 'caigou@hengtong.example' },
      ],
    },
  },
  {
    id: 'handover-2',
    createDate: sampleTime(-6, '10:05'),
    values: {
      input_subject: '合同档案与印章台账',
      user_giver: [liqiang],
      organ_from: [sales],
      user_taker: [zhangmin],
      input_phone: '13800000003',
      organ_to: [{ organId: 'organ-office', organName: '综合办公室', organNames: '综合办公室' }],
    },
  },
]

export default [{ menu, records }] satisfies MenuSeed[]
