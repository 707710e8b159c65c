import { customerLinkValue } from './customerRecords'
import { productLinkValue } from './products'
import { plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { copy } from './sampleLinks'
import { systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

/** The stops with which every new delivery plan starts: 50 stops, for ten customers and twelve products. */
export const standingStops = Array.from({ length: 50 }, (_, index) => ({
  id: `stop-${index + 1}`,
  businessinput_customer: customerLinkValue(1 + Math.floor(index / 5)),
  businessinput_product: productLinkValue(1 + (index % 12)),
  number_count: 1 + ((index * 7) % 9),
}))

const inStock = { key: 'number_stock', value: '0', type: '1', queryOperator: 'gt' }

const deliveryMenu: SampleMenu = {
  meta: { menuId: 'menu-delivery', menuName: '配送计划', instantRoute: 'delivery' },
  titleKey: 'input_name',
  form: form([
    formTitle('配送计划'),
    widget('input_name', '计划名称', { required: true, placeholder: '请输入计划名称' }),
    widget('table_stops', '配送点', {
      showAdd: true,
      showDel: true,
      defaultValue: standingStops,
      options: [
        widget('businessinput_customer', '客户', {
          dialogId: 'dialog-customer',
          dynamicData: [copy('input_address')],
        }),
        widget('input_address', '地址'),
        widget('businessinput_product', '产品', {
          dialogId: 'dialog-product',
          filterData: { 'menu-product': { fields: [inStock] } },
          dynamicData: [copy('input_code')],
        }),
        widget('input_code', '产品编号'),
        widget('number_count', '数量', { min: 1, step: 1 }),
      ],
    }),
  ]),
  columns: [systemColumn('create_date', '登记时间')],
  buttons: plainButtons,
}

export default [{ menu: deliveryMenu }] satisfies MenuSeed[]
