import { sampleTime } from '../../world/clock'
import { scenes } from '../../world/sampleFiles/scenes'
import { plainButtons } from './sampleButtons'
import { choices, form, formTitle, SEARCH_WIDTH, widget } from './sampleForm'
import { column, inTurn, type MenuSeed, type SampleMenu } from './sampleMenu'

const families = [
  {
    kind: 'device',
    picture: 'product-laptop',
    unit: '台',
    price: 4299,
    step: 450,
    names: ['轻薄笔记本', '商务笔记本', '移动工作站', '二合一平板'],
    sizes: ['13英寸', '14英寸', '16英寸'],
  },
  {
    kind: 'furniture',
    picture: 'product-chair',
    unit: '把',
    price: 369,
    step: 85,
    names: ['人体工学椅', '网布职员椅', '会议椅', '高背主管椅'],
    sizes: ['黑色', '灰色', '藏青'],
  },
  {
    kind: 'gift',
    picture: 'product-tea',
    unit: '盒',
    price: 128,
    step: 32.5,
    names: ['明前龙井', '安吉白茶', '正山小种', '桂花乌龙'],
    sizes: ['100克', '250克', '500克'],
  },
  {
    kind: 'part',
    picture: 'product-gear',
    unit: '件',
    price: 18.5,
    step: 6.5,
    names: ['直齿轮', '斜齿轮', '同步带轮', '行星齿轮'],
    sizes: ['20齿', '32齿', '48齿'],
  },
] as const

const kinds = choices({ device: '办公设备', furniture: '办公家具', gift: '商务礼品', part: '机械配件' })
const states = choices({ onSale: '在售', short: '缺货', retired: '停售' })

export const PRODUCT_COUNT = 48

/** Returns the values of the nth product, counted from 1. */
export function productValues(number: number) {
  const family = inTurn([...families], number - 1)
  const rank = Math.floor((number - 1) / families.length)
  const name = inTurn([...family.names], Math.floor(rank / family.sizes.length))
  const isShort = number % 11 === 0
  return {
    input_name: `${name}（${inTurn([...family.sizes], rank)}）`,
    input_code: `QH-${1000 + number}`,
    select_kind: family.kind,
    select_state: number % 15 === 0 ? 'retired' : isShort ? 'short' : 'onSale',
    money_price: family.price + rank * family.step,
    input_unit: family.unit,
    number_stock: isShort ? 0 : 20 + ((number * 37) % 180),
    // `url` contains the picture itself, because sample data cannot know the port of the gateway from which
    // the picture could be loaded.
    imageupload_picture: [
      {
        key: family.picture,
        fileId: family.picture,
        name: `${name}.svg`,
        url: `data:image/svg+xml,${encodeURIComponent(scenes[family.picture])}`,
      },
    ],
  }
}

/** The value of a field that links to the nth product. */
export const productLinkValue = (number: number) => ({
  businessId: `product-${number}`,
  businessName: productValues(number).input_name,
  menuId: 'menu-product',
  instantRoute: 'product',
})

const kindTabs = [{ value: '', label: '全部' }, ...kinds].map(({ value, label }) => ({
  key: 'select_kind',
  value,
  name: label,
  checked: !value,
}))

const productMenu: SampleMenu = {
  meta: {
    menuId: 'menu-product',
    menuName: '产品',
    instantRoute: 'product',
    labelType: '2',
    labelJson: JSON.stringify(kindTabs),
    attr: { statusKey: 'select_state', statusList: JSON.stringify(states) },
  },
  titleKey: 'input_name',
  form: form([
    formTitle('产品'),
    widget('input_name', '产品名称', { required: true, placeholder: '请输入产品名称' }),
    widget('input_code', '产品编号', { placeholder: '请输入产品编号' }),
    widget('select_kind', '类别', { options: kinds, showLabel: true }),
    widget('select_state', '状态', { options: states, showLabel: true, defaultValue: 'onSale' }),
    widget('money_price', '单价'),
    widget('input_unit', '单位'),
    widget('number_stock', '库存', { min: 0, step: 1 }),
    widget('imageupload_picture', '图片'),
  ]),
  columns: [
    column('money_price', '单价'),
    column('number_stock', '库存'),
    { ...column('imageupload_picture', '图片'), titleType: 'imageupload' },
  ],
  searchForm: form([
    widget('input_code', '产品编号', { placeholder: '请输入编号的任意几位', searchWidth: SEARCH_WIDTH }),
    widget('numberrange_stock', '库存', { searchWidth: SEARCH_WIDTH }),
  ]),
  buttons: plainButtons,
}

const productRecords = () =>
  Array.from({ length: PRODUCT_COUNT }, (_, index) => ({
    id: `product-${index + 1}`,
    createDate: sampleTime(-30 - index, '09:20'),
    values: productValues(index + 1),
  }))

export default [{ menu: productMenu, records: productRecords }] satisfies MenuSeed[]
