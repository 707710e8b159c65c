// The dialogs in which users pick records, by id. The options of a form field contain the id of its dialog.
// When the backend sends a dialog, it adds the names, routes and columns of the menus.
import type { DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'

export interface SampleDialog {
  dialogName: string
  /** The size of the dialog on the desktop. */
  width?: string
  height?: string
  menus: Pick<DialogMenu, 'menuId' | 'styleType' | 'buttonConfigJson'>[]
}

const ONLY_ADDING = JSON.stringify(['1001'])
const ONLY_EDITING = JSON.stringify(['1002'])

export const dialogs: Record<string, SampleDialog | undefined> = {
  'dialog-customer': {
    dialogName: '客户',
    width: '960px',
    height: '680px',
    menus: [{ menuId: 'menu-customer' }],
  },
  'dialog-contact': {
    dialogName: '联系人',
    menus: [{ menuId: 'menu-contact', buttonConfigJson: ONLY_ADDING }],
  },
  'dialog-product': {
    dialogName: '产品',
    menus: [{ menuId: 'menu-product', buttonConfigJson: ONLY_EDITING }],
  },
  'dialog-area': {
    dialogName: '销售区域',
    width: '560px',
    menus: [{ menuId: 'menu-area', styleType: '2' }],
  },
  'dialog-project': {
    dialogName: '项目',
    menus: [{ menuId: 'menu-project', buttonConfigJson: ONLY_EDITING }],
  },
  'dialog-source': {
    dialogName: '订单来源',
    width: '80%',
    height: '80%',
    menus: [
      { menuId: 'menu-visit', buttonConfigJson: ONLY_EDITING },
      { menuId: 'menu-customer', buttonConfigJson: JSON.stringify(['1001', '1002']) },
    ],
  },
}
