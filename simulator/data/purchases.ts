// The purchased goods in the sample expense reports: the rows of the form's table, and the rows of
// spreadsheets that users import into this table.
import { products } from './formLookups'

const purchase = (product: string, count: number) => {
  const { categoryId = '', price = 0 } = products.find(({ id }) => id === product) ?? {}
  return {
    select_category: categoryId,
    select_product: product,
    input_price: price,
    number_count: count,
    money_subtotal: price * count,
  }
}

export const purchaseColumns = {
  select_category: '类别',
  select_product: '商品',
  input_price: '单价（元）',
  number_count: '数量',
  money_subtotal: '小计',
}

export const storedPurchases = [
  { businessId: 'purchase-1', delFlag: '0', ...purchase('chair', 2) },
  { businessId: 'purchase-2', delFlag: '0', ...purchase('projector', 1) },
]

/** The rows of a spreadsheet that can be imported. */
export const importedPurchases = [purchase('printer', 1), purchase('desk', 3), purchase('training', 1)]

/** The rows of a spreadsheet with mistakes, which the import rejects. */
export const refusedPurchases = Array.from({ length: 25 }, (_, index) => ({
  select_category: '办公家具',
  select_product: `未登记的商品 ${index + 1}`,
  number_count: index % 3 ? '若干' : '',
}))

export const spreadsheetTemplates = [
  {
    id: 'purchases-plain',
    templateType: '1',
    templateName: '采购明细导入模板',
    templateDesc: '只含商品和数量',
  },
  {
    id: 'purchases-full',
    templateType: '1',
    templateName: '采购明细完整模板',
    templateDesc: '含类别、单价和小计',
  },
  { id: 'purchases-list', templateType: '2', templateName: '采购清单', templateDesc: '按行列出全部商品' },
  { id: 'purchases-bill', templateType: '2', templateName: '报销附件', templateDesc: '供财务归档，带小计' },
]
