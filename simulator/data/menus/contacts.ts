import { sampleTime } from '../../world/clock'
import { CUSTOMER_COUNT, contactsOf, customerLinkValue } from './customerRecords'
import { plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, type MenuSeed, type SampleMenu } from './sampleMenu'

const contactMenu: SampleMenu = {
  meta: { menuId: 'menu-contact', menuName: '客户联系人', instantRoute: 'contact' },
  titleKey: 'input_name',
  form: form([
    formTitle('客户联系人'),
    widget('input_name', '姓名', { required: true, placeholder: '请输入姓名' }),
    widget('businessinput_customer', '所属客户', { required: true, dialogId: 'dialog-customer' }),
    widget('input_post', '职务', { placeholder: '请输入职务' }),
    widget('input_phone', '手机', { placeholder: '请输入手机号' }),
  ]),
  columns: [column('input_name', '姓名'), column('input_post', '职务'), column('input_phone', '手机')],
  buttons: plainButtons,
}

const contactRecords = () =>
  Array.from({ length: CUSTOMER_COUNT }, (_, index) =>
    contactsOf(index + 1).map(({ businessId, input_name, input_post, input_phone }) => ({
      id: businessId,
      createDate: sampleTime(-index, '18:05'),
      values: { input_name, input_post, input_phone, businessinput_customer: customerLinkValue(index + 1) },
    })),
  ).flat()

export default [{ menu: contactMenu, records: contactRecords }] satisfies MenuSeed[]
