import { approvalForms } from '@simulator/data/approvals/forms'
import { customerLinkValue } from '@simulator/data/menus/customerRecords'
import { dynamicForms } from '@simulator/data/menus/menus'
import { formOnScreen } from '@testing/form'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, see, tap } from '@testing/screen'
import { expect, it } from 'vitest'
import CustomForm from '../actions/CustomForm.vue'

const customer = customerLinkValue(1)
const options = { isShowText: true, defaultValue: customer }
const link = { type: 'businessinput', key: 'customer', model: 'customer', name: '客户', options, rules: [] }

it.each<[string, (page: ReturnType<typeof prepareMainModule>) => Promise<unknown>]>([
  [
    'the form that starts an approval',
    ({ backend, open }) => {
      backend.db(approvalForms)['form-leave'].list.push(link)
      return open('/approvestartform/definition-leave/null/null/t')
    },
  ],
  [
    'the form of a button',
    ({ backend, show }) => {
      backend.db(dynamicForms)['form-follow-up']?.list.push(link)
      return show(CustomForm, { objectParam: { formId: 'form-follow-up' } })
    },
  ],
])(
  'a link that is displayed as text opens its record and then shows the new name: %s',
  async (_, openForm) => {
    await openForm(prepareMainModule())
    await tap(customer.businessName)
    await tap('编辑')
    await formOnScreen.fill('客户名称', '云栖集团')
    await tap('保存')
    await see('保存成功')
    await tap('返回')
    await eventually(() => expect(formOnScreen.itemOf('客户').textContent).toContain('云栖集团'))
  },
)
