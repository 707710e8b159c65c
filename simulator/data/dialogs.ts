// The record pickers that link fields name by `dialogId`. Names, routes and columns are joined from the menus.
import type { DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'

export interface SampleDialog {
  dialogName: string
  menus: Pick<DialogMenu, 'menuId' | 'styleType' | 'buttonConfigJson'>[]
}

const NO_ADDING = JSON.stringify(['1002'])

export const dialogs: Record<string, SampleDialog | undefined> = {
  'dialog-customer': { dialogName: '客户', menus: [{ menuId: 'menu-customer' }] },
  'dialog-contact': { dialogName: '联系人', menus: [{ menuId: 'menu-contact' }] },
  'dialog-product': { dialogName: '产品', menus: [{ menuId: 'menu-product', buttonConfigJson: NO_ADDING }] },
  'dialog-area': { dialogName: '销售区域', menus: [{ menuId: 'menu-area', styleType: '2' }] },
  'dialog-project': { dialogName: '项目', menus: [{ menuId: 'menu-project', buttonConfigJson: NO_ADDING }] },
  'dialog-source': {
    dialogName: '订单来源',
    menus: [
      { menuId: 'menu-visit', buttonConfigJson: NO_ADDING },
      { menuId: 'menu-customer', buttonConfigJson: JSON.stringify(['1001', '1002']) },
    ],
  },
}
